/*
 * Lays out a picture of each world as a radio group and stores the one that is tapped. The chosen
 * world and the player's things both come from `useSigWorld`, and `setSigWorld` writes the choice
 * back, so the page keeps no state of its own. Names are translated at render from descriptors.
 */
import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, useWindowDimensions, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {SHEET, SheetScroll, useSheetInk, useSheetTitle} from '@/components/MirvakSheet'
import {Text} from '@/components/Text/Text'
import {S, SFONT, WORLD_IDS, type WorldId} from '@/lib/voz/look/look'
import {useHaptics} from '@/state/preferences/useHaptics'
import {setSigWorld, useSigWorld} from '@/state/voz/world'
import {Picture} from './Picture'
import {Tick} from './pick'

/** From this width on the four worlds stand in a row. */
const ROW_FROM = 560

const WORLD_NAMES: Record<WorldId, MessageDescriptor> = {
  khaima: msg`The tent`,
  atay: msg`The tea house`,
  night: msg`By the fire`,
  ksar: msg`The old town`,
}

/** Each world as it looks, with the player's own things in it. */
export function WorldsPage({title}: {title: string}) {
  const {t, i18n} = useLingui()
  const {row} = useReading()
  const haptics = useHaptics()
  const {ink, rule} = useSheetInk()
  const {width} = useWindowDimensions()
  // The same `room` goes into each picture, so they differ only in the world and the border.
  const {world: chosen, room} = useSigWorld()
  useSheetTitle(title)
  // With four worlds a wide window gives each tile 25% of the row; a narrower one gives 50%, and
  // wrapping makes two rows.
  const columns = width >= ROW_FROM ? WORLD_IDS.length : 2
  return (
    <SheetScroll fit>
      <View role="radiogroup" accessibilityLabel={title} style={[styles.worlds, row]}>
        {WORLD_IDS.map(world => {
          const isChosen = world === chosen
          const name = i18n._(WORLD_NAMES[world])
          return (
            <Pressable
              key={world}
              testID={`sigWorld-${world}`}
              role="radio"
              aria-checked={isChosen}
              accessibilityLabel={name}
              accessibilityHint={t`Puts the board there`}
              onPress={() => {
                // A tap on the chosen world neither buzzes nor writes.
                if (isChosen) return
                haptics('Light')
                setSigWorld(world)
              }}
              style={({pressed}) => [
                {width: `${100 / columns}%`, padding: 4},
                pressed && {opacity: 0.75},
              ]}
            >
              <Picture world={world} room={room} border={isChosen ? S.gold : rule} />
              <View style={[styles.name, row]}>
                <Text
                  numberOfLines={1}
                  maxFontSizeMultiplier={1.4}
                  style={[styles.word, {color: ink}]}
                >
                  {name}
                </Text>
                {isChosen && <Tick color={S.gold} />}
              </View>
            </Pressable>
          )
        })}
      </View>
    </SheetScroll>
  )
}

/**
 * The side padding is 4 less than the sheet's because each tile brings 4 of its own; the outer
 * pictures thus keep to SHEET.SIDE.
 */
const styles = StyleSheet.create({
  worlds: {flexWrap: 'wrap', paddingHorizontal: SHEET.SIDE - 4},
  name: {alignItems: 'center', justifyContent: 'center', gap: 4, minHeight: 30},
  word: {fontSize: SFONT.mid, lineHeight: 18, fontWeight: '600'},
})
