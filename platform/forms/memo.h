#pragma once

/// Several lines of text to be typed. Qt's own control ends the program when there is nothing to paste: nothing was
/// copied yet, or the program that it was copied from has ended.
class MemoEdit : public QPlainTextEdit {
 protected:
  void insertFromMimeData(const QMimeData* source) override {
    if (source && !source->formats().isEmpty()) QPlainTextEdit::insertFromMimeData(source);
  }
};
