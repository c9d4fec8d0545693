#pragma once

#include "platform/forms/form.h"
#include "platform/forms/grid.h"

/// What was picked: the client, one of the client's businesses ("" without one) and the tax year.
struct ClientChoice {
  QString refNo;
  QString businessName;
  QString taxYear;
};

/// The dialog in which a client, a tax year and one of the client's businesses are picked. Typing narrows the list to
/// the clients whose reference, surname or name begins like the text; the arrow keys go on working meanwhile. With
/// security on it lists the clients of the user's portfolio.
class ClientPicker : public Form {
 public:
  ClientPicker(const QString& caption, const QString& preferredYear);

 protected:
  void FormCreate() override;
  /// The picked client, before the window closes; false keeps it open.
  virtual bool Take(const ClientChoice& choice) = 0;
  bool eventFilter(QObject* object, QEvent* event) override;

 private:
  void Narrow(const QString& text);
  void ListBusinesses();
  void SelectClick();

  QString preferredYear_;
  std::unique_ptr<RowSet> clients_;
  QLineEdit* search_;
  Grid* grid_;
  QLabel* count_;
  QListWidget* years_;
  QListWidget* businesses_;
  QPushButton* select_;
};
