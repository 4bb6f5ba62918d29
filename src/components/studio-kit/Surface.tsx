import {type ReactNode, useContext, useState} from 'react'
import {type LayoutChangeEvent, StyleSheet, View} from 'react-native'
import {InCard, InSurface} from '@/components/Button/context'
import {itemsOf} from '@/components/kit/items'
import {SectionTitle} from '@/components/kit/SectionTitle'
import {RADIUS} from '@/components/kit/tokens'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {linesAbove} from './surface-items'

export {InSurface} from '@/components/Button/Button'

/** The rows that turned out to draw nothing. */
export function useBlankChildren() {
  const [blank, setBlank] = useState<ReadonlySet<string>>(new Set())
  const onLayoutOf = (key: string) => (event: LayoutChangeEvent) => {
    const isBlank = event.nativeEvent.layout.height < 1
    setBlank(before => {
      if (before.has(key) === isBlank) return before
      const after = new Set(before)
      if (isBlank) after.add(key)
      else after.delete(key)
      return after
    })
  }
  return {blank, onLayoutOf}
}

interface Props {
  title?: string
  footnote?: string
  children?: ReactNode
}

/** A card of rows. */
export function Surface({title, footnote, children}: Props) {
  const {atoms, palette, scheme} = useTheme()
  // A dark sheet is lighter than the page: there the card is as dark as that.
  const ground = useContext(InSurface) && scheme === 'dark' ? atoms.bg : atoms.bg_contrast_25
  const {blank, onLayoutOf} = useBlankChildren()
  const items = itemsOf(children)
  const lined = linesAbove(items, blank)
  return (
    <View style={a.gap_sm}>
      {!!title && <SectionTitle style={a.px_xs}>{title}</SectionTitle>}
      <View style={[a.overflow_hidden, a.curve_continuous, styles.card, ground]}>
        <InSurface.Provider value={true}>
          <InCard.Provider value={true}>
            {items.map(({key, node}) => (
              <View key={key} onLayout={onLayoutOf(key)}>
                {lined.has(key) && (
                  <View style={[styles.line, {backgroundColor: palette.contrast_100}]} />
                )}
                {node}
              </View>
            ))}
          </InCard.Provider>
        </InSurface.Provider>
      </View>
      {!!footnote && (
        <Text style={[a.text_sm, a.leading_snug, a.px_xs, atoms.text_contrast_medium]}>
          {footnote}
        </Text>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  card: {borderRadius: RADIUS.surface},
  line: {
    position: 'absolute',
    top: 0,
    left: a.px_md.paddingLeft,
    right: a.px_md.paddingLeft,
    height: StyleSheet.hairlineWidth,
  },
})
