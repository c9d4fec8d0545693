/*
 * Keeps the list of benchmarks, measures them and prints each time beside its aim. Constructors
 * fill the list while the program's constants are initialised, so it is there before main walks
 * through it. A missed aim is only printed; the exit code stays 0.
 */
#include "bench/benchmark.h"

namespace {
std::vector<Benchmark>& Registered() {
  // Made at first use, since constants in other files may be initialised before those of this one.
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
  QElapsedTimer whole;
  whole.start();
  // Three runs at least, then more until 500 ms of real time, preparation included, or 1,000 runs:
  // a run of 200 ms happens three times.
  for (int runs = 0; runs < 3 || (runs < 1000 && whole.elapsed() < 500); ++runs) {
    if (prepare_) prepare_();
    const std::clock_t start = std::clock();
    run_();
    shortest = std::min(shortest, (std::clock() - start) * 1e3 / CLOCKS_PER_SEC);
  }
  return shortest;
}

void Benchmark::Print() const {
  const double time = Measure();
  std::printf("%-55s %9.3f ms   aim %g ms%s\n", what_, time, aim_, time > aim_ ? "   MISSED" : "");
  std::fflush(stdout);
}

// benchmarks [WORDS]: all of them, or those with these words in their name.
int main(int argc, char** argv) {
  qputenv("QT_QPA_PLATFORM", "offscreen");
  QApplication application(argc, argv);
  const QString words = argc > 1 ? argv[1] : "";
  for (const Benchmark& benchmark : Benchmark::All()) {
    if (benchmark.Name().contains(words)) benchmark.Print();
  }
}
