import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet} from 'react-native'
import {KeyIcon} from '@/components/icons/KeyIcon'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {startBusiness} from '@/state/business/pill/start'
import {useHaptics} from '@/state/preferences/useHaptics'

/** The way for hosts: their own place among the others. */
export function ListYoursTile({w, h}: {w: number; h: number}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {alignStart} = useReading()
  const playHaptic = useHaptics()
  return (
    <Pressable
      testID="staysListYours"
      role="button"
      accessibilityLabel={t`List your place`}
      accessibilityHint={t`Begins a business for a stay`}
      onPress={() => {
        playHaptic('Light')
        startBusiness('list-tile', 'stay')
      }}
      style={({pressed}) => [
        styles.tile,
        alignStart,
        atoms.bg_contrast_25,
        {width: w, minHeight: h},
        pressed && {opacity: 0.6},
      ]}
    >
      <KeyIcon size={26} style={atoms.text} />
      <Text style={[a.text_md, a.font_semi_bold, a.leading_snug]}>{t`Have a spare room?`}</Text>
      <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
        {t`List it here, and guests will find it.`}
      </Text>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  tile: {borderRadius: 14, padding: 16, gap: 8, justifyContent: 'flex-end'},
})
