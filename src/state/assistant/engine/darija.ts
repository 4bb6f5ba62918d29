import {normalizeArabic} from '@/lib/assistant/words/arabic'
import {hasArabicChars} from '@/locale/direction'

const listOf = (words: string) => new Set(words.trim().split(/\s+/))

const ARABIC = listOf(
  normalizeArabic(`
    واش شنو شنوا فين علاش كيفاش شحال دابا بزاف مزيان زوين زوينة ديال ديالي ديالك ديالو ديالنا حيت بغيت بغينا
    كنبغي خاصني خاصك كاين كاينة ماكاينش مكاينش راه راني غادي غاديين هاد هادشي داكشي شوية ديري كندير عافاك
    عفاك لاباس معرفتش ماعرفتش كيداير بشحال فوقاش اجي جيب عطيني شريت نشري تشري حوايج دراري بلاصة طوموبيل
  `),
)

const LATIN = listOf(`
  wach chno chnou chnowa fayn 3lach alach kifach kifash chhal ch7al daba bzaf bzzaf mzyan mezyan
  zwin zwina dyal dyali dyalk dyalo bghit bghina khassni khasni kayn kayna makaynch rani ghadi hadchi
  dakchi b7al bhal chwiya chwia 3afak afak labas bchhal fo9ach nchri tchri flouss lflous sbah salam3likom
  mabghitch ma3reftch ndir dir-li jibli 3tini
`)

/** Words that can be of another language as well. */
const WEAK = listOf(
  'ana nta nti hna ila wakha safi hadi hada hadak dar khoya khouya sahbi zid chi mn',
)

/** These are English or French as well, and count only where nothing else of those languages stands. */
const SHARED = listOf('had fin wash')
const ELSEWHERE = listOf(`
  i you he she we they the a an my our was is it of to and who what where
  le les du des de un une est et je tu il elle on nous mon ma qui que où
`)

/** Letters with digits that stand for sounds: "3afak", "kan7ma9". Not "4x4", "mp3" or "covid19". */
const WITH_DIGITS = /^(?=.*[a-z].*[a-z])(?:[23579][a-z]{2,}|[a-z]+[23579][a-z]+)[a-z23579]*$/
const NUMBERED =
  /^(?:\d+(?:am|pm|up|st|nd|rd|th|kg|km|cm|mm|ml|mb|gb|min|mad|dh|eur|usd|(?:day|night|week|hour|people|pc)s?)|[bp]2[bcp]|h2o|mp3s)$/

const BREAKS = /[\s.,!?;:()"'«»،؟؛…\-_/]+/

/** Whether a text is in Moroccan Arabic, in either script. */
export function isDarija(text: string): boolean {
  const tokens = text.toLowerCase().split(BREAKS)
  let weak = tokens.some(token => ELSEWHERE.has(token))
    ? 0
    : tokens.filter(token => SHARED.has(token)).length
  for (const token of tokens) {
    if (!token) continue
    if (hasArabicChars(token)) {
      const word = normalizeArabic(token)
      const bare = word.length > 3 && /^[وف]/.test(word) ? word.slice(1) : word
      if (ARABIC.has(word) || ARABIC.has(bare)) return true
    } else if (LATIN.has(token) || (WITH_DIGITS.test(token) && !NUMBERED.test(token))) {
      return true
    } else if (WEAK.has(token)) weak++
  }
  return weak >= 2
}
