// The program rollforward: takes clients into the next tax year.
#include "windows/program.h"

int main(int argc, char** argv) { return Program(argc, argv, "Carry Forward").RunWindow("TfrmCarFor"); }
