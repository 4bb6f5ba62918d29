import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {memo} from 'react'
import {StyleSheet, View} from 'react-native'
import {QUIET, type Store} from '@/base/store'
import {renderVornCards} from '@/components/assistant/cards/render'
import type {ConfirmCard} from '@/components/assistant/cards/seller/VornCard'
import {VornMarkdown} from '@/components/assistant/markdown/VornMarkdown'
import {Button, ButtonText} from '@/components/Button/Button'
import {useIslandPress} from '@/components/island/press'
import {useReading} from '@/components/kit/reading'
import {startsRightToLeft} from '@/components/RichText/direction'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {RoomMessage} from '@/state/assistant/rooms/rooms'
import {PendingSkeleton} from './marks'

interface Props {
  message: RoomMessage
  /** The reply's words so far, while it comes. */
  live?: Store<string>
  confirm: ConfirmCard
  /** Asks once more, where no answer came. */
  again?: () => void
}

/** One turn of a room. A reply stays in the view in which it came. */
export const RoomRow = memo(function RoomRow({message, live, confirm, again}: Props) {
  const {t} = useLingui()
  const press = useIslandPress()
  const {selfStart} = useReading()
  const words = (live ?? QUIET).useValue()
  const {role, cards, pendingKind} = message
  if (role === 'user') return <UserLine {...message} />
  const text = live ? words : message.text
  if (pendingKind && !text) {
    return (
      <View role="status" aria-label={t`The answer is on its way`} style={styles.vorn}>
        <PendingSkeleton kind={pendingKind} />
      </View>
    )
  }
  return (
    <View style={[styles.vorn, a.gap_md]}>
      {!!text && <VornMarkdown text={text} />}
      {!!cards?.length && <View>{renderVornCards(cards, confirm)}</View>}
      {again && (
        <View style={selfStart}>
          <Button label={t`Try again`} color="secondary" size="small" {...press(again)}>
            <ButtonText>{t`Try again`}</ButtonText>
          </Button>
        </View>
      )}
    </View>
  )
})

function UserLine({text, images = []}: RoomMessage) {
  const {atoms} = useTheme()
  const {row, alignEnd} = useReading()
  return (
    <View style={[styles.user, alignEnd]}>
      {images.length > 0 && (
        <View style={[row, a.gap_xs]}>
          {images.map(image => (
            <Image
              key={image}
              accessibilityIgnoresInvertColors
              source={image}
              contentFit="cover"
              style={[styles.image, atoms.bg_contrast_100]}
            />
          ))}
        </View>
      )}
      {!!text && (
        <View style={[styles.bubble, {backgroundColor: atoms.text.color}]}>
          <Text
            emoji
            selectable
            style={[
              a.text_md,
              {lineHeight: 21},
              atoms.text_inverted,
              startsRightToLeft(text) ? a.text_right : a.text_left,
            ]}
          >
            {text}
          </Text>
        </View>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  vorn: {paddingTop: 14},
  user: {paddingTop: 18, gap: 6},
  image: {width: 76, height: 76, borderRadius: 14},
  bubble: {
    maxWidth: '84%',
    paddingHorizontal: 14,
    paddingVertical: 8,
    borderRadius: 18,
    borderCurve: 'continuous',
  },
})
