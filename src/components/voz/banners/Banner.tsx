import {StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Press} from '@/components/Link/Press'
import {Text} from '@/components/Text/Text'
import {S, SFONT, SRADIUS, scap} from '@/lib/voz/look/look'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {PersonFace} from '../people/PersonFace'

export const INVITE_BANNER_MAX_W = 520
const SIDE = 12

interface Props {
  testID: string
  person: {did: string; name: string; avatar: string | null}
  title: string
  /** Under the title. */
  line?: string
  /** What the gold pill offers. */
  act: string
  hint: string
  onPress: () => void
}

/** Something that another player did, at the top of whatever screen is open. */
export function Banner({testID, person, title, line, act, hint, onPress}: Props) {
  const {listed, row, textStart} = useReading()
  const {left, right} = useSafeAreaInsets()
  return (
    <View style={[styles.band, {paddingLeft: left + SIDE, paddingRight: right + SIDE}]}>
      <Press
        testID={testID}
        role="button"
        accessibilityLabel={listed([title, line])}
        accessibilityHint={hint}
        onPress={onPress}
        style={[row, styles.card]}
      >
        <PersonFace {...person} size={36} noBorder />
        <View style={styles.words}>
          <Text numberOfLines={2} style={[textStart, styles.title]}>
            {title}
          </Text>
          {!!line && (
            <Text numberOfLines={1} style={[textStart, styles.line]}>
              {line}
            </Text>
          )}
        </View>
        <View style={styles.pill}>
          <Text numberOfLines={1} maxFontSizeMultiplier={1.3} style={styles.act}>
            {act}
          </Text>
        </View>
      </Press>
    </View>
  )
}

const styles = StyleSheet.create({
  band: {width: '100%', alignItems: 'center', pointerEvents: 'box-none'},
  card: {
    width: '100%',
    maxWidth: INVITE_BANNER_MAX_W,
    minHeight: 56,
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 12,
    paddingVertical: 10,
    borderRadius: SRADIUS.tile,
    borderCurve: 'continuous',
    borderWidth: 1,
    borderColor: S.gold,
    backgroundColor: S.duskDeep,
  },
  words: {flex: 1, gap: 1},
  title: {color: S.text, fontSize: SFONT.base, lineHeight: 20, fontWeight: '800'},
  line: {color: S.textSoft, fontSize: SFONT.body, lineHeight: 17},
  pill: {
    height: 32,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: scap(32),
    backgroundColor: S.gold,
  },
  act: {color: S.ink, fontSize: SFONT.small, fontWeight: '900'},
})
