/** What the table calls out. These words stay as they are in every language. */
export const SAY = {
  sig: 'سيڭ!',
  open: 'فطرت!',
  bagra: 'بگرة!',
  hajba: 'حجبة!',
  farwa: 'فروة!',
  bakr: 'البكر!',
  hmar: 'حمار!',
  tlab: 'السيڭة تلبت!',
  atyar: 'اطيار!',
  shila: 'الشيلة!',
  tamenka: 'متموكي!',
  congrats: 'مبروك!',
}

/** The two great throws, as sentences in Latin letters name them. */
export const LATIN = {bgar: 'Bgar', farwa: 'Farwa'}

/** Table talk. */
export const SAID = {
  taunt: 'ذاك بعد حمار بوذنيه 😃😃',
  dikooh: 'ديكوووه',
  ajad: 'أجاد',
  sabba: 'سيبة',
  mokhEssemin: 'المخ السمين',
  zeyn: 'زين ياسر',
  bismillah: 'بسم الله',
  ajjel: 'عجّل علينا',
}
