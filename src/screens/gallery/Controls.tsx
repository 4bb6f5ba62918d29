import {View} from 'react-native'
import {FAB} from '@/components/controls/FAB'
import {Badge} from '@/components/controls/LogoBadge'
import {SubheaderActionButton} from '@/components/controls/SubheaderActionButton'
import {TimeElapsed} from '@/components/controls/TimeElapsed'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {PressableScale} from '@/components/Link/Press'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {Line, useSay} from './pieces'

const twoHoursAgo = new Date(Date.now() - 7_500_000).toISOString()

export function Controls() {
  const {atoms} = useTheme()
  const say = useSay()
  const add = say('Add', 'إضافة')
  return (
    <View style={a.gap_lg}>
      <Line>
        <Badge />
        <SubheaderActionButton accessibilityLabel={add} onPress={() => {}}>
          <Plus size="sm" fill={atoms.text.color} />
          <Text style={a.font_semi_bold}>{add}</Text>
        </SubheaderActionButton>
        <TimeElapsed timestamp={twoHoursAgo}>
          {({timeElapsed}) => <Text style={atoms.text_contrast_medium}>{timeElapsed}</Text>}
        </TimeElapsed>
      </Line>
      <PressableScale accessibilityRole="button" accessibilityLabel={add} onPress={() => {}}>
        <View style={[a.p_lg, a.rounded_xl, atoms.bg_contrast_25]}>
          <Text>{say('It gives way under the finger', 'يستجيب تحت الإصبع')}</Text>
        </View>
      </PressableScale>
      <View style={{height: 72}}>
        <FAB
          icon={<Plus size="lg" fill="#FFFFFF" />}
          accessibilityRole="button"
          accessibilityLabel={say('New post', 'منشور جديد')}
          onPress={() => {}}
        />
      </View>
    </View>
  )
}
