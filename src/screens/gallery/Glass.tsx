import {LinearGradient} from 'expo-linear-gradient'
import {type ReactNode, useState} from 'react'
import {View} from 'react-native'
import {useSharedValue, withTiming} from 'react-native-reanimated'
import {BubbleTail} from '@/components/glass/BubbleTail'
import {GlassCapsule, GlassCircle, GlassPair} from '@/components/glass/buttons'
import {DoorMark} from '@/components/glass/DoorMark'
import {CausticUnderline} from '@/components/glass/sidewalk'
import {DuskGlass, GlassCard, IslandGlass} from '@/components/glass/surfaces'
import {Heart2_Stroke2_Corner0_Rounded as Heart} from '@/components/icons/Heart2'
import {MagnifyingGlass_Stroke2_Corner0_Rounded as Search} from '@/components/icons/MagnifyingGlass'
import {Text} from '@/components/Text/Text'
import {atoms as a, ThemeProvider, useTheme} from '@/components/theme'
import {Line} from './pieces'

const Centre = ({children}: {children: ReactNode}) => (
  <View style={[a.flex_1, a.align_center, a.justify_center]}>{children}</View>
)

/** A capsule that opens when it is pressed. */
function Opening() {
  const {atoms} = useTheme()
  const [open, setOpen] = useState(false)
  const grow = useSharedValue(0)
  const toggle = () => {
    grow.set(withTiming(open ? 0 : 1, {duration: 200}))
    setOpen(!open)
  }
  return (
    <GlassCapsule
      size={44}
      label="Search"
      grow={grow}
      growBy={120}
      onPress={toggle}
      extra={<Text numberOfLines={1}>Find a shop</Text>}
    >
      <Search size="md" style={atoms.text} />
    </GlassCapsule>
  )
}

function Row({overVideo}: {overVideo: boolean}) {
  const {atoms, name} = useTheme()
  return (
    <View style={[a.gap_lg, a.p_lg]}>
      <Line style={a.gap_md}>
        <GlassCircle label="Back">
          <DoorMark face="back" />
        </GlassCircle>
        <GlassCircle size={44} label="Menu">
          <DoorMark face="lines" />
        </GlassCircle>
        <GlassPair
          items={[
            {label: 'Like', children: <Heart size="sm" style={atoms.text} />},
            {label: 'Find', children: <Search size="sm" style={atoms.text} />},
          ]}
        />
        <Opening />
      </Line>
      <IslandGlass height={52} overVideo={overVideo}>
        <Centre>
          <Text style={[a.font_semi_bold, overVideo && {color: '#FFFFFF'}]}>An island</Text>
        </Centre>
        <CausticUnderline isLight={name === 'light'} />
      </IslandGlass>
      <GlassCard radius={18} overVideo={overVideo}>
        <Text style={[a.p_lg, overVideo && {color: '#FFFFFF'}]}>
          A card as high as what it holds, over whatever moves behind it.
        </Text>
      </GlassCard>
      <View style={{width: 44}}>
        <BubbleTail size={44} side="left" light={name === 'light'} />
        <GlassCircle size={44} label="A bubble">
          <Heart size="md" style={atoms.text} />
        </GlassCircle>
      </View>
    </View>
  )
}

/** The glass kit over something worth seeing through it. */
export function Glass() {
  return (
    <View style={[a.gap_lg, {marginHorizontal: -a.px_lg.paddingLeft}]}>
      {[false, true].map(overVideo => (
        <LinearGradient key={String(overVideo)} colors={['#FFB98A', '#B08FA8', '#24476E']}>
          <Row overVideo={overVideo} />
        </LinearGradient>
      ))}
      <ThemeProvider theme="dark">
        <LinearGradient colors={['#2C5A44', '#12261D']} style={a.p_lg}>
          <DuskGlass height={48}>
            <Centre>
              <Text>Dusk glass</Text>
            </Centre>
          </DuskGlass>
        </LinearGradient>
      </ThemeProvider>
    </View>
  )
}
