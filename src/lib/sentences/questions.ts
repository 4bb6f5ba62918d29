import {sentenceOf} from './sentence'
import {oneOf} from './words'

const first = oneOf(
  'what|where|who|when|why|how|which|is|are|do|does|can|could|qui|que|quoi|quel|quelle|ou|quand|comment|pourquoi|combien|est ce que|هل|ما|ماذا|متي|اين|كيف|كم|شنو|فين|واش|شحال|علاش|wach|fin|chno|ch7al|bch7al|kifach|3lach',
)

/** Whether somebody asks something, by its mark or its first word. */
export const isQuestion = (text: string) =>
  /[?؟]\s*$/.test(text) || first(sentenceOf(text).words, 0) !== undefined
