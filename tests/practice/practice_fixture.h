/*
 * Adds to the window fixture the clicks that tests of windows with a summary list have in common,
 * and a way to read a table back. The helpers act on window, so one must be open. Those that edit,
 * delete or double-click go through GoTo first, because they work on the marked line.
 */
#pragma once

#include <QtTest/QTest>

#include "platform/forms/fieldset.h"
#include "tests/support/window_fixture.h"

/// For windows over whole tables.
struct PracticeFixture : WindowFixture {
  Grid& List() { return *window->Find<Grid>("dbgrSummary"); }

  /// Marks the first line of the list that shows this text.
  void GoTo(const QString& text) {
    if (!List().isVisible()) Click("sbtnViewSummary");
    const QAbstractItemModel& lines = *List().model();
    for (int line = 0; line < lines.rowCount(); ++line) {
      for (int i = 0; i < lines.columnCount(); ++i) {
        // The match may be in another column, but column 0 becomes current, which is also where
        // Marked reads.
        if (lines.index(line, i).data() == text) return List().setCurrentIndex(lines.index(line, 0));
      }
    }
    throw std::runtime_error("The list doesn't show " + text.toStdString());
  }
  QString Marked() { return List().currentIndex().siblingAtColumn(0).data().toString(); }
  void DoubleClick(const QString& text) {
    GoTo(text);
    emit List().doubleClicked(List().currentIndex());
  }
  void BeginAdd() { Click(List().isVisible() ? "sbtnSummaryAdd" : "sbtnViewAdd"); }
  void BeginEdit(const QString& text) {
    GoTo(text);
    Click("sbtnSummaryEdit");
  }
  /// Each answers what was said.
  QStringList Delete(const QString& text) {
    GoTo(text);
    // Queued before the click, since the question comes up during it.
    messages.Answer(true);
    Click("sbtnSummaryDelete");
    return messages.Take();
  }
  QStringList Ok() {
    Click("bbtnOk");
    return messages.Take();
  }
  // The session's menus are off while a record is being changed.
  bool IsChanging() { return !session.MenusEnabled; }

  /// Picks from a list by what is stored.
  void Pick(const QString& field, const QString& code) {
    // A code that isn't in the list gives index -1 and so an empty text.
    auto* list = static_cast<QComboBox*>(Control(field));
    Choose(field, list->itemText(list->findData(code)));
  }

  /// What a column holds, in the order of the file.
  QStringList Texts(const QString& table, const QString& column) {
    View rows(Database::At(folder), table);
    QStringList texts;
    for (rows.Open(); !rows.Eof(); rows.Next()) texts << rows.Text(column);
    return texts;
  }

  void AddPeople() {
    database->Append("PARTNER", {{"PART_INIT", "AB"}, {"PART_NAME", "Ann Byrne"}});
    database->Append("MANAGER", {{"MAN_INIT", "CD"}, {"MAN_NAME", "Con Daly"}});
    database->Append("SENIOR", {{"SEN_INIT", "EF"}, {"SEN_NAME", "Eve Fox"}});
  }

  const QString kSure = "Are you sure you want to delete this record ?";
};
