import {lexicon, type Word, wordsOf} from './words'

/**
 * The towns of Morocco as people write them, by the name under which the map knows each. Only for words
 * with nothing around them that would make them a place: "hotel chefchaouen tomorrow".
 */
export const towns = lexicon([
  ['agadir|اكادير', 'Agadir'],
  ['al hoceima|hoceima|alhoceima|الحسيمه', 'Al Hoceima'],
  ['asilah|assilah|اصيله|اصيلا', 'Asilah'],
  ['ait benhaddou|ait ben haddou|ايت بن حدو', 'Aït Benhaddou'],
  ['azilal|ازيلال', 'Azilal'],
  ['azrou|ازرو', 'Azrou'],
  ['beni mellal|بني ملال', 'Beni Mellal'],
  ['berkane|بركان', 'Berkane'],
  ['berrechid|برشيد', 'Berrechid'],
  ['bouznika|بوزنيقه', 'Bouznika'],
  [
    'casablanca|casa|cazablanca|dar lbida|الدار البيضاء|دار البيضاء|كازا|كازابلانكا|كازه',
    'Casablanca',
  ],
  ['chefchaouen|chaouen|chefchaoun|chefchawen|شفشاون|الشاون', 'Chefchaouen'],
  ['dakhla|ad dakhla|الداخله', 'Dakhla'],
  ['el jadida|jadida|eljadida|الجديده', 'El Jadida'],
  ['errachidia|rachidia|الرشيديه|الراشيديه', 'Errachidia'],
  ['essaouira|essaouira mogador|mogador|souira|swira|ssouira|الصويره', 'Essaouira'],
  ['fes|fez|fas|فاس', 'Fès'],
  ['figuig|فكيك', 'Figuig'],
  ['fnideq|الفنيدق', 'Fnideq'],
  ['guelmim|كلميم', 'Guelmim'],
  ['ifrane|ifran|افران|يفرن', 'Ifrane'],
  ['imlil|امليل', 'Imlil'],
  ['imsouane|امسوان|ايمسوان', 'Imsouane'],
  ['kenitra|qnitra|9nitra|القنيطره', 'Kénitra'],
  ['khemisset|الخميسات', 'Khemisset'],
  ['khenifra|خنيفره', 'Khénifra'],
  ['khouribga|خريبكه', 'Khouribga'],
  ['laayoune|el aaiun|l3youn|العيون', 'Laâyoune'],
  ['larache|العرائش|العرايش', 'Larache'],
  ['marrakech|marrakesh|marakech|marakesh|marrakch|mrakch|kech|مراكش', 'Marrakech'],
  ['martil|مرتيل|مارتيل', 'Martil'],
  ['mdiq|m diq|المضيق', "M'diq"],
  ['meknes|mknas|meknas|مكناس', 'Meknès'],
  ['merzouga|مرزوكه|مرزوقه', 'Merzouga'],
  ['midelt|ميدلت', 'Midelt'],
  ['mirleft|ميرلفت', 'Mirleft'],
  ['mohammedia|mohammadia|المحمديه', 'Mohammedia'],
  ['moulay idriss|مولاي ادريس', 'Moulay Idriss'],
  ['nador|الناظور|الناضور', 'Nador'],
  ['ouarzazate|warzazat|ouarzazat|ورزازات|وارزازات', 'Ouarzazate'],
  ['oujda|oujda angad|wajda|وجده', 'Oujda'],
  ['oualidia|الواليديه', 'Oualidia'],
  ['oukaimeden|اوكايمدن', 'Oukaïmeden'],
  ['ourika|اوريكا', 'Ourika'],
  ['rabat|rbat|الرباط', 'Rabat'],
  ['safi|asfi|اسفي', 'Safi'],
  ['saidia|السعيديه', 'Saïdia'],
  ['sale|sla|سلا', 'Salé'],
  ['sefrou|صفرو', 'Sefrou'],
  ['settat|سطات', 'Settat'],
  ['sidi ifni|ifni|سيدي افني', 'Sidi Ifni'],
  ['sidi kacem|سيدي قاسم', 'Sidi Kacem'],
  ['tafraoute|tafraout|تافراوت|تفراوت', 'Tafraoute'],
  ['taghazout|taghazoute|taghazut|تغازوت|تاغازوت', 'Taghazout'],
  ['tamraght|تمراغت', 'Tamraght'],
  ['tan tan|tantan|طانطان', 'Tan-Tan'],
  ['tanger|tangier|tangiers|tanja|طنجه', 'Tanger'],
  ['taounate|تاونات', 'Taounate'],
  ['taroudant|taroudannt|تارودانت', 'Taroudant'],
  ['taza|تازه', 'Taza'],
  ['taznakht|تازناخت', 'Taznakht'],
  ['temara|تماره', 'Témara'],
  ['tetouan|titwan|tetuan|تطوان', 'Tétouan'],
  ['tinghir|tinerhir|تنغير', 'Tinghir'],
  ['tiznit|تزنيت|تيزنيت', 'Tiznit'],
  ['zagora|زاكوره', 'Zagora'],
])

/** The town that a text is, by the name that the map has for it: "kech" and "فاس" are towns. */
export function townNamed(text: string): string | undefined {
  const words = wordsOf(text)
  const town = towns(words, 0)
  return town?.pre === '' && town.next === words.length ? town.value : undefined
}

/** The towns that a text names among its other words: "Casa Maarif" has one. */
export function townsIn(text: string): string[] {
  const words = wordsOf(text)
  return words.flatMap((_, at) => {
    const town = towns(words, at)
    return town?.pre === '' ? town.value : []
  })
}

/** Whether a mark ends a name. "12 rue Atlas, Rabat" goes on behind its comma. */
export const endsName = (words: readonly Word[], at: number) =>
  words[at]!.isMark &&
  words[at]!.text !== '-' &&
  !(',،'.includes(words[at]!.text) && towns(words, at + 1)?.pre === '')
