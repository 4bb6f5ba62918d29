/*
 * Shows a fixed set of emoji in a scrolling grid and adds the tapped one to the composition as a
 * sticker clip. The panel keeps no state: each tap hands the character itself to addStickerClip,
 * so the same emoji can be added several times.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, ScrollView, StyleSheet, Text, View} from 'react-native'
import {atoms as a} from '@/components/theme'
import {C, S} from '@/lib/video-editor/constants'
import {useHaptics} from '@/state/preferences/useHaptics'
import {addStickerClip} from '@/state/video-editor/store'
import {PanelHeader} from './PanelHeader'

/**
 * Each entry is the key of its cell, the label read out for it and the content of the clip, so an
 * emoji may be listed only once.
 */
const STICKERS = [
  '❤️',
  '🔥',
  '✨',
  '😂',
  '😍',
  '🥹',
  '😎',
  '🤩',
  '🥳',
  '😭',
  '😱',
  '🤔',
  '🙈',
  '💀',
  '👏',
  '🙏',
  '👍',
  '💪',
  '👀',
  '🤝',
  '🎉',
  '🎂',
  '🎈',
  '🎁',
  '🏆',
  '⭐',
  '🌙',
  '☀️',
  '🌈',
  '🌊',
  '🌴',
  '🌹',
  '🌸',
  '🍀',
  '🦋',
  '🐱',
  '🐶',
  '🐪',
  '☕',
  '🍵',
  '🍊',
  '🍕',
  '⚽',
  '🎵',
  '🎬',
  '📍',
  '💬',
  '💯',
  '✅',
  '❓',
  '❗',
  '➡️',
  '⬆️',
  '💥',
  '💙',
  '🖤',
]

/** Puts an emoji onto the picture, at the playhead. */
export function StickerPanel() {
  const {t} = useLingui()
  const haptics = useHaptics()
  return (
    <View>
      <PanelHeader title={t`Stickers`} />
      <ScrollView style={styles.scroll} contentContainerStyle={styles.grid}>
        {STICKERS.map(emoji => (
          <Pressable
            key={emoji}
            role="button"
            accessibilityLabel={emoji}
            onPress={() => {
              haptics('Medium')
              addStickerClip(emoji)
            }}
            style={({pressed}) => [styles.cell, pressed && {backgroundColor: C.bgElevated}]}
          >
            <Text allowFontScaling={false} style={styles.emoji}>
              {emoji}
            </Text>
          </Pressable>
        ))}
      </ScrollView>
    </View>
  )
}

/**
 * A height of 156 shows about three rows of 48, and the rest is reached by scrolling. The emoji
 * has a line height of 36 around a size of 28 and ignores the system's text size, so it stays
 * inside its cell.
 */
const styles = StyleSheet.create({
  scroll: {maxHeight: 156},
  grid: {...a.flex_row, ...a.flex_wrap, ...a.justify_center, padding: S.sm},
  cell: {
    width: 48,
    height: 48,
    borderRadius: 12,
    ...a.align_center,
    ...a.justify_center,
  },
  emoji: {fontSize: 28, lineHeight: 36},
})
