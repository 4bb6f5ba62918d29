/*
 * Lays out the assistant's mark, the loaders, the logo and the initials faces in labelled samples.
 * It keeps no state: the sizes and names are fixed lists, and the theme gives the text colour to
 * those pieces that take a fill.
 */
import {View} from 'react-native'
import {Badge} from '@/components/controls/LogoBadge'
import {Loader, PlainLoader} from '@/components/Loader/Loader'
import {InitialFace} from '@/components/people/InitialsFace/InitialFace'
import {AskMirvakMark} from '@/components/star/AskMirvakMark'
import {AskMirvakStill} from '@/components/star/drawing'
import {Logo, Logotype} from '@/components/star/Logo'
import {atoms as a, useTheme} from '@/components/theme'
import {Line, Sample} from './pieces'

/**
 * Mixes scripts, an accent, an emoji and digits, to show what a face makes of each. The position
 * is passed as the skin, so 'Amina Haddad' gets 0 and '42' gets 6. The names are also the React
 * keys, so each may stand here only once.
 */
const names = ['Amina Haddad', 'يوسف', 'Léa Martin', '李雷', 'Ömer', '🍵', '42', '']

/** The one mark, still, alive and as a loader; and the faces of those who have no picture. */
export function Stars() {
  // These atoms follow the current theme, while the imported ones, here called a, are used for
  // spacing.
  const {atoms} = useTheme()
  return (
    <View style={a.gap_lg}>
      <Sample label="The assistant: still, at rest, thinking">
        <Line style={a.gap_lg}>
          {[26, 48, 96].map(size => (
            <AskMirvakStill key={size} size={size} />
          ))}
          <AskMirvakMark size={48} />
          <AskMirvakMark size={48} thinking />
        </Line>
      </Sample>
      <Sample label="Loaders">
        <Line style={a.gap_lg}>
          {(['sm', 'md', 'lg', 'xl', '2xl'] as const).map(size => (
            <Loader key={size} size={size} />
          ))}
          <PlainLoader size="xl" fill={atoms.text.color} />
        </Line>
      </Sample>
      <Sample label="Logo">
        <Line style={a.gap_lg}>
          <Logo width={32} fill={atoms.text.color} />
          <Logotype width={96} />
          <Badge />
        </Line>
      </Sample>
      <Sample label="Faces">
        <Line>
          {names.map((name, skin) => (
            <InitialFace key={name} name={name} skin={skin} size={44} />
          ))}
          <InitialFace name="Amina" skin={2} size={96} />
          <InitialFace name="Amina" skin={3} size={20} />
        </Line>
      </Sample>
    </View>
  )
}
