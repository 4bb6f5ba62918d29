import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {HeadButton} from '@/components/games/hub/kit'
import {ArrowLeft_Stroke2_Corner0_Rounded as Arrow} from '@/components/icons/ArrowLeft'
import {useReading} from '@/components/kit/reading'
import {MOST_SCALE} from '@/components/kit/tokens'
import {Text} from '@/components/Text/Text'
import {G, GS} from '@/lib/games/look/hub'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useGoBack} from '@/state/shell/navigation/go-back'

interface Props {
  title?: string
  end?: ReactNode
  onBack?: () => void
}

/** The head of a games page that lies above another. */
export function BackHead({title, end, onBack}: Props) {
  const {t} = useLingui()
  const {row, mirror} = useReading()
  const {top} = useSafeAreaInsets()
  const goBack = useGoBack()
  return (
    <View style={[row, styles.head, {paddingTop: top + 6}]}>
      <HeadButton testID="gamesBack" label={t`Back`} onPress={onBack ?? goBack}>
        <View style={[styles.back, mirror]}>
          <Arrow size="md" fill={G.text} />
        </View>
      </HeadButton>
      <Text
        accessibilityRole="header"
        numberOfLines={1}
        maxFontSizeMultiplier={MOST_SCALE}
        style={styles.title}
      >
        {title}
      </Text>
      {end}
    </View>
  )
}

const styles = StyleSheet.create({
  head: {alignItems: 'center', gap: 12, paddingHorizontal: GS.side, paddingBottom: 10},
  back: {
    width: 40,
    height: 40,
    borderRadius: 20,
    backgroundColor: 'rgba(255,255,255,0.10)',
    alignItems: 'center',
    justifyContent: 'center',
  },
  title: {flex: 1, color: G.text, fontSize: 24, fontWeight: '700', letterSpacing: -0.5},
})
