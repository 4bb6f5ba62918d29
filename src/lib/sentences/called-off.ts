import {theirs} from './doors'
import {sentenceOf} from './sentence'
import {oneOf} from './words'

const greets = oneOf(
  'hi|hello|hey|please|bonjour|bonsoir|salut|svp|سلام|السلام عليكم|عافاك|salam|3afak',
)
const callsOff = oneOf(
  'cancel|i don t need|i dont need|i don t want|i dont want|we don t need|we dont need|no|no more|' +
    'annule|annuler|annulez|annule moi|je ne veux plus|je veux plus|je n ai plus besoin|j ai plus besoin|plus besoin|pas besoin|pas|' +
    'الغي|الغ|الغاء|لغي|ما بقيتش باغي|مابقيتش باغي|ما بغيتش|مابغيتش|lghi|annuli|ma b9itch baghi|mab9itch baghi|ma bghitch|mabghitch',
)
const some = oneOf('a|any|de|d|du|un|dyal|ديال')
const rides = oneOf('taxi|cab|ride|course|طاكسي|تاكسي')
const isDenial = oneOf('no|pas')

/** "Cancel my taxi at 8" and "pas de taxi demain" ask for nothing. */
export function isCalledOff(text: string): boolean {
  const {words} = sentenceOf(text)
  let at = 0
  while (words[at]?.isMark || greets(words, at)) at = greets(words, at)?.next ?? at + 1
  const off = callsOff(words, at)
  if (!off) return false
  if (rides(words, some(words, off.next)?.next ?? off.next)) return true
  return !isDenial(words, at) && theirs(words, off.next) !== undefined
}
