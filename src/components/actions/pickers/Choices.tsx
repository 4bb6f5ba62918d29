import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {SPINE_PRIMARY} from '@/components/kit/tokens'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {useHaptics} from '@/state/preferences/useHaptics'
import {StepSurface} from '../sentence/step'
import {useActionCard} from './card'

interface Props<Item> {
  items: readonly Item[]
  isOn: (item: Item) => boolean
  label: (item: Item) => string
  /** A line under the list. */
  note: string
  onPick: (item: Item) => void
}

/** A short list in which one thing is chosen. */
export function Choices<Item>({items, isOn, label, note, onPick}: Props<Item>) {
  const {t} = useLingui()
  const haptic = useHaptics()
  const {edge, ink, quiet} = useActionCard()
  const {row} = useReading()
  return (
    <StepSurface cardStyle={styles.card} pageStyle={styles.page}>
      {items.map((item, at) => {
        const isCurrent = isOn(item)
        return (
          <Pressable
            key={label(item)}
            role="button"
            accessibilityLabel={label(item)}
            accessibilityHint={t`Puts it into the sentence`}
            aria-selected={isCurrent}
            onPress={() => {
              haptic('Light')
              onPick(item)
            }}
            style={({pressed}) => [
              row,
              styles.row,
              at > 0 && {borderTopWidth: StyleSheet.hairlineWidth, borderColor: edge},
              pressed && {opacity: 0.6},
            ]}
          >
            <Text
              emoji
              style={[
                a.flex_1,
                a.text_lg,
                a.leading_snug,
                isCurrent
                  ? {color: SPINE_PRIMARY, fontWeight: '700'}
                  : {color: ink, fontWeight: '500'},
              ]}
            >
              {label(item)}
            </Text>
          </Pressable>
        )
      })}
      <View style={a.pt_sm}>
        <Text style={[a.text_sm, a.leading_snug, {color: quiet}]}>{note}</Text>
      </View>
    </StepSurface>
  )
}

const styles = StyleSheet.create({
  card: {paddingHorizontal: 20, paddingVertical: 12},
  page: {paddingHorizontal: 20, paddingVertical: 8},
  row: {alignItems: 'center', minHeight: 52, paddingVertical: 12},
})
