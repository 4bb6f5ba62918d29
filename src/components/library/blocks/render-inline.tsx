/*
 * Splits a paragraph into runs and gives back children for a surrounding text view: bare strings
 * for plain words, styled text for marked ones, underlined links for names that can be pressed.
 */
import {Text} from 'react-native'
import {inlineRuns} from '@/lib/library/blocks/inline'
import {inlinePress} from '@/platform/inline-press'
import type {RenderContext} from './render-context'

type Inks = Pick<RenderContext, 'entities' | 'onEntityPress' | 'accent' | 'marks' | 'fontOverride'>

/** The words of a paragraph, for a text view around them. */
export function renderInline(
  text: string,
  color: string,
  {entities, onEntityPress, accent, marks, fontOverride}: Inks,
) {
  // Without a press handler no entity index is handed on, since a link would have nothing to do.
  const runs = inlineRuns(text, onEntityPress && entities)
  return runs.map(({text: words, mark, entity}, at) => {
    // Marks are looked at first, so a run with both a mark and an entity gets no link.
    if (mark) {
      return (
        <Text key={at} style={[{color}, marks[mark], fontOverride]}>
          {words}
        </Text>
      )
    }
    if (!entity) return words
    const press = () => onEntityPress?.(entity, text)
    return (
      <Text
        key={at}
        accessibilityRole="link"
        onPress={press}
        style={[
          {color: accent, textDecorationLine: 'underline', textDecorationStyle: 'dotted'},
          fontOverride,
        ]}
        {...inlinePress(press)}
      >
        {words}
      </Text>
    )
  })
}
