/*
 * Describes the window for a sportsperson's retirement relief and registers it without a class of
 * its own.
 */
#include "platform/forms/registry.h"
#include "windows/data_entry.h"

using namespace fields;

// This object is itself a template argument below, so it has to keep static storage and can't
// become a local or a temporary.
static const EntrySpec kSportsperson{
    .caption = "Retirement Relief for Sportspersons",
    .table = "SPORTS",
    .menuColumn = "SPORTSP",
    .grid =
        {
            {"SELF", "SELF"},
            {"PROFESSION", "PROFESSION"},
            {"CESSATION", "CESSATION"},
            {"AMOUNT", "AMOUNT"},
        },
    .details =
        {
            Edit("PROFESSION", "Profession/Occupation"),
            Edit("CESSATION", "Date of Cessation"),
        },
    .amounts =
        {
            Tick("PERMAN",
                 "Did you permanently cease to be engaged in a specified occupation/profession listed in Section 23 "
                 "TCA 1997"),
            Tick("CLAIM", "Do you wish to claim relief under s.480A TCA 97"),
            Edit("AMOUNT", "Amount Claimed"),
        },
};
// The registered name differs from the variable's and is spelled out here.
static const FormClass<PlainDataEntry<kSportsperson>> kSportspersonClass("TfrmRetirementReliefSportsperson");
