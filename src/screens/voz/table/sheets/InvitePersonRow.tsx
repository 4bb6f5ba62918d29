import {Pressable, StyleSheet, View} from 'react-native'
import {Check_Stroke2_Corner0_Rounded as Check} from '@/components/icons/Check'
import {useReading} from '@/components/kit/reading'
import {useSheetInk} from '@/components/MirvakSheet'
import {Text} from '@/components/Text/Text'
import {PersonFace} from '@/components/voz/people/PersonFace'
import {S, SFONT, scap} from '@/lib/voz/look/look'

const SIDE = 20
const ROW_H = 56
const FACE = 28
const FACE_SLOP = 10
const TICK = 20
const AWAY = '#8C847B'

interface Props {
  testID: string
  person: {did: string; name: string; avatar: string | null}
  note?: string
  /** What is said of where they are. */
  status?: string
  dot?: 'online' | 'offline'
  /** Stands for the box: why they can't be picked. */
  value?: string
  checked?: boolean
  disabled?: boolean
  hint?: string
  onPress?: () => void
  onFace: () => void
}

/** Somebody who may be asked to the table. */
export function InvitePersonRow(props: Props) {
  const {testID, person, note, status, dot, value, checked, disabled, hint, onPress, onFace} = props
  const {listed, row, textStart, inLine} = useReading()
  const {ink, quiet} = useSheetInk()
  const {name} = person
  const line = [note, status].filter(Boolean)
  return (
    <View style={[row, styles.row, !!line.length && styles.tall]}>
      <Pressable
        aria-hidden
        focusable={false}
        hitSlop={FACE_SLOP}
        onPress={onFace}
        style={disabled && styles.off}
      >
        <PersonFace {...person} size={FACE} noBorder />
        {dot && <View style={[styles.dot, {backgroundColor: dot === 'online' ? S.good : AWAY}]} />}
      </Pressable>
      <Pressable
        testID={testID}
        role={checked === undefined ? undefined : 'checkbox'}
        accessible
        accessibilityLabel={listed([name, ...line, value])}
        accessibilityHint={hint}
        aria-checked={checked}
        aria-disabled={disabled}
        disabled={disabled || !onPress}
        onPress={onPress}
        style={({pressed}) => [
          row,
          styles.press,
          pressed && {opacity: 0.6},
          disabled && styles.off,
        ]}
      >
        <View style={styles.words}>
          <Text numberOfLines={1} style={[textStart, styles.name, {color: ink}]}>
            {name}
          </Text>
          {!!line.length && (
            <Text numberOfLines={1} style={[textStart, {color: quiet, fontSize: SFONT.body}]}>
              {inLine(...line)}
            </Text>
          )}
        </View>
        {value ? (
          <Text numberOfLines={1} style={[styles.value, {color: quiet}]}>
            {value}
          </Text>
        ) : (
          checked !== undefined && (
            <View style={[styles.tick, checked ? styles.ticked : {borderColor: quiet}]}>
              {checked && <Check size={13} style={{color: S.ink}} />}
            </View>
          )
        )}
      </Pressable>
    </View>
  )
}

const styles = StyleSheet.create({
  row: {minHeight: ROW_H, alignItems: 'center', gap: 13, paddingHorizontal: SIDE},
  tall: {minHeight: ROW_H + 10, paddingVertical: 10},
  press: {flex: 1, minHeight: 44, alignItems: 'center', gap: 12},
  words: {flex: 1, gap: 1},
  name: {fontSize: 17, lineHeight: 22, fontWeight: '600'},
  value: {maxWidth: '45%', fontSize: SFONT.mid},
  dot: {
    position: 'absolute',
    right: -1,
    bottom: -1.5,
    width: 11,
    height: 11,
    borderRadius: scap(11),
    borderWidth: 1.5,
    borderColor: S.duskDeep,
  },
  tick: {
    width: TICK,
    height: TICK,
    borderRadius: 6,
    borderWidth: 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
  ticked: {borderColor: S.gold, backgroundColor: S.gold},
  off: {opacity: 0.5},
})
