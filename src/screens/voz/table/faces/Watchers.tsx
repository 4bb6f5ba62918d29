import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Press} from '@/components/Link/Press'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {PersonFace} from '@/components/voz/people/PersonFace'
import {S, SFONT, scap} from '@/lib/voz/look/look'
import type {SigPerson} from '@/lib/voz/table/record'
import {sayName} from '@/lib/voz/table/say-name'
import {EyeMark} from './glyphs'

const FACE = 24
const SHOWN = 4

interface Props {
  people: readonly SigPerson[]
  onPerson: (person: SigPerson) => void
}

/** Who looks on, without a seat. */
export function Watchers({people, onPerson}: Props) {
  const {t} = useLingui()
  const {row} = useReading()
  if (!people.length) return null
  const more = people.length - SHOWN
  return (
    <View testID="sigWatchers" style={[row, styles.row]}>
      <EyeMark size={16} color={S.textSoft} />
      {people.slice(0, SHOWN).map(person => (
        <Press
          key={person.did}
          role="button"
          accessibilityLabel={sayName(person.name)}
          accessibilityHint={t`Opens their profile`}
          hitSlop={6}
          onPress={() => onPerson(person)}
        >
          <PersonFace {...person} size={FACE} noBorder />
        </Press>
      ))}
      {more > 0 && <MoreCount more={more} />}
    </View>
  )
}

const MoreCount = ({more}: {more: number}) => (
  <Text
    numberOfLines={1}
    adjustsFontSizeToFit
    minimumFontScale={0.6}
    maxFontSizeMultiplier={1.3}
    style={[styles.more, a.tabular]}
  >
    {`+${more}`}
  </Text>
)

const HEIGHT = 32

const styles = StyleSheet.create({
  row: {
    height: HEIGHT,
    alignItems: 'center',
    gap: 5,
    paddingHorizontal: 8,
    borderRadius: scap(HEIGHT),
    backgroundColor: S.glassDeep,
  },
  more: {color: S.textSoft, fontSize: SFONT.small, fontWeight: '800'},
})
