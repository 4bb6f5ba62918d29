import type {TextStyle} from 'react-native'

const style = (
  fontWeight: '400' | '500' | '600',
  fontSize: number,
  lineHeight: number,
  letterSpacing?: number,
): TextStyle => ({fontWeight, fontSize, lineHeight, letterSpacing})

/** How the app sets what it says to people in their own words: sentences, questions, keywords. */
export const HOME_TYPE = {
  question: style('600', 28, 34, -0.6),
  settled: style('600', 23, 28, -0.45),
  pageTitle: style('600', 19, 24, -0.3),
  capsule: style('600', 16, 21, -0.2),
  keyword: style('600', 18, 22, -0.3),
  tabSentence: style('600', 22, 27, -0.4),
  peekWho: style('600', 15, 18),
  peekSaid: style('400', 13, 16),
} as const
