import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import {Button, ButtonText, InSurface} from '@/components/Button/Button'
import {Check_Stroke2_Corner0_Rounded as Check} from '@/components/icons/Check'
import {Pencil_Stroke2_Corner0_Rounded as Pencil} from '@/components/icons/Pencil'
import {useReading} from '@/components/kit/reading'
import {RADIUS} from '@/components/kit/tokens'
import {Icon} from '@/components/studio-kit/Icon'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {addressLines} from '@/lib/orders/address-lines'
import type {SavedAddress} from '@/lib/trade/api/types'

interface Props {
  address: SavedAddress
  /** It is becoming the default just now. */
  isBusy: boolean
  onPress: () => void
  onMakeDefault: () => void
}

/** One address, as it stands on a parcel. A press changes it. */
export function AddressCard({address, isBusy, onPress, onMakeDefault}: Props) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const reading = useReading()
  const {id, label, name, phone, isDefault} = address
  const title = label || name
  const lines = [...(label ? [name] : []), ...addressLines(address, i18n.locale)]
  return (
    <View
      testID={`address-card-${id}`}
      style={[a.curve_continuous, a.overflow_hidden, atoms.bg_contrast_25, CARD]}
    >
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={reading.listed([title, isDefault && t`Default`, ...lines])}
        accessibilityHint={t`Opens the address to change it`}
        onPress={onPress}
        style={({pressed}) => [reading.row, a.gap_md, a.p_lg, pressed && atoms.bg_contrast_50]}
      >
        <View style={[a.flex_1, a.gap_2xs]}>
          <Text emoji numberOfLines={1} style={[a.text_lg, a.font_semi_bold, a.pb_2xs]}>
            {title}
          </Text>
          {lines.map((line, at) => (
            <Text key={at} style={[a.text_md, a.leading_snug, atoms.text_contrast_high]}>
              {line}
            </Text>
          ))}
          <Text style={[a.text_md, a.leading_snug, a.tabular, atoms.text_contrast_medium]}>
            {`\u2066${phone}\u2069`}
          </Text>
        </View>
        <Icon icon={Pencil} muted />
      </Pressable>
      <InSurface.Provider value={true}>
        <View style={[reading.row, a.px_lg, a.pb_lg]}>
          {isDefault ? (
            <View style={[reading.row, a.align_center, a.gap_xs]}>
              <Icon icon={Check} size="sm" />
              <Text style={[a.text_sm, a.font_semi_bold]}>{t`Default`}</Text>
            </View>
          ) : (
            <Button
              label={t`Make default`}
              color="secondary"
              size="small"
              disabled={isBusy}
              onPress={onMakeDefault}
            >
              <ButtonText>{t`Make default`}</ButtonText>
            </Button>
          )}
        </View>
      </InSurface.Provider>
    </View>
  )
}

const CARD = {borderRadius: RADIUS.surface}
