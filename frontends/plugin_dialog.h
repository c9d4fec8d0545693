#pragma once

#include "frontends/return_dialog.h"

/// What the dialogs have in common whose form is printed over pictures, by a library of its own.
class PluginDialog : public ReturnDialog {
 protected:
  using ReturnDialog::ReturnDialog;

  /// The printer is the one that was chosen last, whatever index an export is given.
  static constexpr int kPrinter = 0;
  static constexpr quint8 kPrint = 0, kPreview = 1;

  /// Throws the sentence when the library isn't installed. It then stays loaded while the program runs.
  void LoadLibrary(const QString& name, const QString& notInstalled);
  template <class... Arguments>
  void Call(const QString& name, std::type_identity_t<Arguments>... arguments) {
    reinterpret_cast<void (*)(Arguments...)>(Resolve(name))(arguments...);
  }

  virtual void Preview() = 0;
  virtual void Print() = 0;
  void BuildFileMenu();
  void EnablePrinting(bool on);
  void SelectClient();

  /// Names the selected client.
  QWidget* BuildClient();
  /// All are ticked at first.
  QWidget* BuildPageBoxes(int count);
  std::vector<int> TickedPages() const;

 private:
  QFunctionPointer Resolve(const QString& name);

  QLibrary library_;
  QList<QAction*> printing_;
  std::vector<QCheckBox*> pageBoxes_;
};
