int nothingYet() { return 0; }
