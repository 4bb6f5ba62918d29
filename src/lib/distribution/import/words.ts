import {plainText} from '@/lib/strings/plain'

const words = (text: string) =>
  text
    .trim()
    .split(/\s*,\s*/)
    .map(plainText)

/** What columns are called in spreadsheets. Longer names with one of these words in them fit, too. */
export const FIELD_WORDS = {
  cin: words(`CIN, CNIE, CNI, CINE, carte nationale, carte d identité, numéro de carte, ID number,
    national ID, identity card, identity number, البطاقة الوطنية, رقم البطاقة, رقم التعريف, بطاقة التعريف, البطاقة`),
  phone:
    words(`téléphone, tél, GSM, portable, mobile, phone, cell, WhatsApp, الهاتف, رقم الهاتف, هاتف,
    الجوال, المحمول, النقال`),
  neighborhood: words(`quartier, hay, douar, neighborhood, neighbourhood, district, zone, الحي, حي,
    الدوار, المنطقة`),
  commune: words('commune, ville, municipality, city, town, الجماعة, جماعة, المدينة, البلدية'),
  // The whole name in one column is a last name, too.
  lastName: words(`nom de famille, nom complet, nom et prénom, nom prénom, prénom et nom, last name,
    lastname, surname, family name, full name, النسب, اللقب, الاسم العائلي, الاسم الكامل, الاسم والنسب`),
  firstName: words(`prénom, prénoms, first name, firstname, given name, forename, الاسم الشخصي,
    الاسم الأول`),
}

/** Either name, whichever no other column feeds. */
export const EITHER_NAME = words('nom, name, الاسم, اسم')
