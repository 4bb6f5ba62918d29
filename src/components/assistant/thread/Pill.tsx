import {useContext} from 'react'
import {Pressable} from 'react-native'
import {InSurface} from '@/components/Button/context'
import {readingOf} from '@/components/kit/reading'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {type PillMark, PillMarkView} from './marks'

interface Props {
  label: string
  onPress: () => void
  avatar?: string
  mark?: PillMark
  isRTL?: boolean
}

const HIT_SLOP = {top: 4, bottom: 4}

/** An answer that one can give with a tap. */
export function Pill({label, onPress, avatar, mark, isRTL = false}: Props) {
  const {atoms} = useTheme()
  const isRaised = useContext(InSurface)
  const [ground, held] = isRaised
    ? [atoms.bg_contrast_100, atoms.bg_contrast_200]
    : [atoms.bg_contrast_50, atoms.bg_contrast_100]
  return (
    <Pressable
      role="button"
      accessibilityLabel={label}
      hitSlop={HIT_SLOP}
      onPress={onPress}
      style={({pressed}) => [
        readingOf(isRTL).row,
        a.align_center,
        a.gap_sm,
        a.px_md,
        a.py_xs,
        a.rounded_full,
        {minHeight: 38, maxWidth: '100%'},
        pressed ? held : ground,
      ]}
    >
      {avatar !== undefined && <UserAvatar type="user" avatar={avatar} name={label} size={22} />}
      {mark && <PillMarkView mark={mark} isRTL={isRTL} />}
      <Text numberOfLines={2} style={[a.flex_shrink, a.text_sm, a.font_medium]}>
        {label}
      </Text>
    </Pressable>
  )
}
