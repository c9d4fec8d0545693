#pragma once

/// A figure that `benchmarks` prints. One stands as a constant in a file of this folder:
///   const Benchmark kOpen("opening 150 tables", 20, [] { ... });
/// What `prepare` does isn't timed; it is called before each run.
class Benchmark {
 public:
  Benchmark(const char* what, double aimInMs, std::function<void()> run, std::function<void()> prepare = {});
  static const std::vector<Benchmark>& All();

  QString Name() const { return what_; }
  /// The shortest of several runs in milliseconds of the processor, so that other programs don't count.
  double Measure() const;
  void Print() const;

 private:
  const char* what_;
  double aim_;
  std::function<void()> run_, prepare_;
};
