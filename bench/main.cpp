#include "bench/benchmark.h"

namespace {
std::vector<Benchmark>& Registered() {
  static std::vector<Benchmark> all;
  return all;
}
}  // namespace

Benchmark::Benchmark(const char* what, double aimInMs, std::function<void()> run, std::function<void()> prepare)
    : what_(what), aim_(aimInMs), run_(std::move(run)), prepare_(std::move(prepare)) {
  Registered().push_back(*this);
}

const std::vector<Benchmark>& Benchmark::All() { return Registered(); }

double Benchmark::Measure() const {
  double shortest = std::numeric_limits<double>::max();
  QElapsedTimer whole, single;
  whole.start();
  for (int runs = 0; runs < 3 || (runs < 1000 && whole.elapsed() < 500); ++runs) {
    if (prepare_) prepare_();
    single.start();
    run_();
    shortest = std::min(shortest, single.nsecsElapsed() / 1e6);
  }
  return shortest;
}

void Benchmark::Print() const {
  const double time = Measure();
  std::printf("%-55s %9.3f ms   aim %g ms%s\n", what_, time, aim_, time > aim_ ? "   MISSED" : "");
  std::fflush(stdout);
}

int main(int argc, char** argv) {
  qputenv("QT_QPA_PLATFORM", "offscreen");
  QApplication application(argc, argv);
  for (const Benchmark& benchmark : Benchmark::All()) benchmark.Print();
}
