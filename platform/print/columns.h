#pragma once

#include "platform/print/writer.h"

/// Where the columns of a table stand on the page, found from what they hold.
class ColumnLayout {
 public:
  static constexpr double kUsualSize = 9;
  /// `texts` are the lines printed in these columns. The type gets smaller than `size` when they need it.
  ColumnLayout(const std::vector<PrintColumn>& columns, const std::vector<const PrintTexts*>& texts, double width,
               double size = kUsualSize);

  double Size() const { return size_; }
  /// The texts of a line in their places, broken into lines where they have to be.
  PrintBand Arrange(BandKind kind, const PrintTexts& texts) const;
  /// The captions: one band, or two when some stand over several columns. None without captions.
  std::vector<PrintBand> Heads() const;

 private:
  double Right(int column) const { return left_[column] + width_[column]; }
  const std::vector<PrintColumn> columns_;
  std::vector<double> left_, width_;
  std::vector<double> fraction_;  // room behind the decimal point, the point included
  double size_;
};
