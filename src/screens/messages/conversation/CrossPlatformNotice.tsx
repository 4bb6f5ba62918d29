import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useState} from 'react'
import {View} from 'react-native'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {FADE, Ground} from '../head/HeadFrame'
import {ConversationSurfaceProvider, useConversationSurface} from '../head/surface'

const HEIGHT = 28
/** So far it reaches over the head, and covers no mark on the face there. */
const OVER = 5

interface Props {
  userName: string
  children: ReactNode
}

/** Tells why this conversation can do less, between its head and its messages. */
export function CrossPlatformNotice({userName, children}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const surface = useConversationSurface()
  const {headSpace = 0} = surface
  const name = userName || t`This user`
  // A long name, or large letters, take a second line.
  const [height, setHeight] = useState(HEIGHT)
  return (
    <ConversationSurfaceProvider value={{...surface, headSpace: headSpace + height + FADE / 2}}>
      {children}
      <View
        pointerEvents="none"
        style={[
          a.absolute,
          a.left_0,
          a.right_0,
          a.z_20,
          a.align_center,
          a.px_lg,
          {top: headSpace - OVER, paddingTop: OVER},
        ]}
      >
        <Ground height={OVER + height + FADE / 2} />
        <View
          onLayout={({nativeEvent}) => setHeight(nativeEvent.layout.height)}
          style={[
            a.justify_center,
            a.max_w_full,
            a.px_md,
            a.py_xs,
            atoms.bg_contrast_50,
            {minHeight: HEIGHT, borderRadius: HEIGHT / 2},
          ]}
        >
          <Text numberOfLines={2} style={[a.text_xs, a.text_center, atoms.text_contrast_low]}>
            {t`${name} doesn’t use Mirvak yet: words only`}
          </Text>
        </View>
      </View>
    </ConversationSurfaceProvider>
  )
}
