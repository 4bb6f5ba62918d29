import {LinearGradient} from 'expo-linear-gradient'
import {Text} from 'react-native'
import {resolveTextStyle, useAlf} from '@/components/theme'
import {faceInitialOf} from '@/lib/strings/initials'
import {MELHFA, scap} from '@/lib/voz/look/look'
import {hasArabicChars} from '@/locale/direction'

const FACE_TEXT = '#FFF8EA'

interface Props {
  name: string
  /** Any whole number; it picks the cloth. */
  skin: number
  size: number
  /** The light and the dark of each cloth. */
  cloths?: readonly (readonly [string, string])[]
}

export function InitialFace({name, skin, size, cloths = MELHFA}: Props) {
  const {fonts} = useAlf()
  const letter = faceInitialOf(name)
  const face = resolveTextStyle({fontWeight: '900'}, fonts, hasArabicChars(letter))
  return (
    <LinearGradient
      colors={cloths[Math.abs(skin) % cloths.length]!}
      start={{x: 0.15, y: 0}}
      end={{x: 0.85, y: 1}}
      style={{
        width: size,
        height: size,
        borderRadius: scap(size),
        overflow: 'hidden',
        alignItems: 'center',
        justifyContent: 'center',
      }}
    >
      <Text allowFontScaling={false} style={{...face, color: FACE_TEXT, fontSize: size * 0.44}}>
        {letter}
      </Text>
    </LinearGradient>
  )
}
