#pragma once

#include "returnforms/core/figures.h"

// First pages: who makes the return, and where it goes.

/// The name, and the address that the user chose: the client's or the practice's.
BoxPanel Taxpayer();
BoxPanel TaxpayerAndResidence();
/// A column of the client's details, left off the page unless the user asked for the main residence.
BoxFigure OfResidence(const char* column);
/// Of the client's first employment, else of the spouse's.
QString GetEmployerRegistrationNumber();

/// Name, district and four lines of an address; null for a line that is left as it is.
using OfficeAddress = std::array<const char*, 6>;
/// The client's own, unless the user chose the Collector-General. Form 11 has another address for that than the others.
BoxPanel TaxOffice(const OfficeAddress& collectorGeneral = {"Collector General", "Office of the Collector-General",
                                                            "PO Box 354", "Limerick"});
Box CollectionDistrict();

BoxPanel TaxAgent();
BoxPanel Declaration();
