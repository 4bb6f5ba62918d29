/*
 * Lays out STORE_LOOKS as a row of swatches and hands the key of a tapped one to `apply`. It keeps
 * no choice of its own: the mark follows `inUse` alone.
 */
import {useLingui} from '@lingui/react/macro'
import {ScrollView} from 'react-native'
import {useReading} from '@/components/kit/reading'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import {STORE_LOOKS} from '@/lib/web-store/look/looks'
import {useHaptics} from '@/state/preferences/useHaptics'
import {LookGem} from './LookGem'

interface Props {
  /**
   * The key of the look to mark. With undefined, or a key that no look has, none is marked.
   */
  inUse: string | undefined
  apply: (key: string) => Promise<void>
}

export function LookRow({inUse, apply}: Props) {
  const {t, i18n} = useLingui()
  const playHaptic = useHaptics()
  // A row that scrolls sideways is mirrored as a whole, and each of its pieces back.
  const {mirror} = useReading()
  return (
    <ScrollView
      horizontal
      keyboardShouldPersistTaps="handled"
      accessibilityLabel={t`Looks`}
      showsHorizontalScrollIndicator={false}
      style={[{flexGrow: 0}, mirror]}
      contentContainerStyle={[a.gap_sm, a.px_lg]}
    >
      {STORE_LOOKS.map(({key, label, palette}) => (
        <LookGem
          key={key}
          testID={`look-${key}`}
          label={i18n._(label)}
          bg={String(palette.backgroundColor)}
          accent={String(palette.accentColor)}
          selected={key === inUse}
          onPress={() => {
            playHaptic('Light')
            // Not awaited, so further taps are taken while one is being saved. The `apply` of
            // useLooks rejects for the last tap alone, so a quick series of failures gives one
            // toast.
            apply(key).catch(error => Toast.showError(error))
          }}
          style={mirror}
        />
      ))}
    </ScrollView>
  )
}
