#pragma once

/// A nominal code, or a group of them.
struct NominalCode {
  QString code{};
  QString description{};
  double balance = 0;  // debit less credit
};

/// The nominal ledger of one period, as it stood when it was read.
class Ledger {
 public:
  /// An error when the books in this folder can't be read.
  explicit Ledger(const QString& folder);

  /// Codes and groups together, by code.
  const std::vector<NominalCode>& Codes() const { return codes_; }
  /// A group stands for its members. A code counts as often as it is named; one that the ledger lacks counts nothing.
  double SumBalances(const QStringList& codes) const;

 private:
  double CodeBalance(const QString& code) const;

  std::vector<NominalCode> codes_;
  std::map<QString, QStringList> members_;  // of every group
};
