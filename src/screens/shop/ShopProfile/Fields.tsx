/*
 * Lays out the text inputs of the shop form and passes each edit on to the draft kept in `typed`.
 * The component holds no text itself: every input shows a value from `form`, and every edit goes
 * through `write`, which replaces the draft, so the parent renders again with a new `form`. The
 * limited inputs share caps built once at module level, while the phone input has no cap and shows
 * an error when the parent asks for it.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {LimitedField} from '@/components/forms/LimitedField'
import {Field} from '@/components/studio-kit/Field'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {ABOUT_MAX, PAY_WITH_MAX, PLACE_MAX} from '@/lib/shop/limits'
import type {ShopProfileForm} from '@/lib/shop/shop-profile/form'
import {joinPlace} from '@/lib/shop/shop-profile/place'
import type {StoreProfile} from '@/lib/trade/api/types'
import {write} from './typed'

/**
 * An infinite byte limit can't be exceeded, so of the two bounds only `graphemes` can ever stop a
 * text.
 */
const limitOf = (most: number) => ({graphemes: most, bytes: Number.POSITIVE_INFINITY})
const ABOUT = limitOf(ABOUT_MAX)
const PLACE = limitOf(PLACE_MAX)
const PAY_WITH = limitOf(PAY_WITH_MAX)

interface Props {
  store: StoreProfile
  form: ShopProfileForm
  /**
   * Worked out by the parent after a refused save, and true only while the field holds the refused
   * number, so a number being typed for the first time isn't called wrong.
   */
  hasWrongPhone: boolean
}

/** The shop's words for its visitors. */
export function Fields({store, form, hasWrongPhone}: Props) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  // The computed key makes a patch of one field: `typing('about')('Tea')` writes `{about: 'Tea'}`
  // and leaves the other fields of the draft alone. `store` counts only for the first edit, when
  // it becomes the draft's base.
  const typing = (field: keyof ShopProfileForm) => (text: string) => write(store, {[field]: text})
  // Both are stored in one line, whose room they share.
  const place = joinPlace(form.neighbourhood, form.landmark, i18n.locale) ?? ''
  // The landmark is counted by the joined line, so a long neighbourhood leaves less room for it. A
  // landmark of nothing but spaces passes '' as `counted` instead of that line.
  return (
    <View style={a.gap_xl}>
      <LimitedField
        testID="shopAbout"
        label={t`About the shop`}
        placeholder={t`What makes it special?`}
        limit={ABOUT}
        multiline
        numberOfLines={4}
        value={form.about}
        onChangeText={typing('about')}
      />
      <LimitedField
        testID="shopNeighbourhood"
        label={t`Street or neighbourhood`}
        limit={PLACE}
        value={form.neighbourhood}
        onChangeText={typing('neighbourhood')}
      />
      <LimitedField
        testID="shopLandmark"
        label={t`Landmark`}
        placeholder={t`Beside the post office, say`}
        limit={PLACE}
        counted={form.landmark.trim() && place}
        value={form.landmark}
        onChangeText={typing('landmark')}
      />
      <Field
        testID="shopWhatsapp"
        label={t`WhatsApp number`}
        keyboardType="phone-pad"
        autoComplete="tel"
        error={hasWrongPhone ? t`This is not a phone number.` : undefined}
        value={form.whatsapp}
        onChangeText={typing('whatsapp')}
      />
      <View style={a.gap_sm}>
        <LimitedField
          testID="shopPayWith"
          label={t`How buyers pay`}
          limit={PAY_WITH}
          multiline
          numberOfLines={3}
          value={form.payWith}
          onChangeText={typing('payWith')}
        />
        <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
          {t`Everybody who looks at your shop can read this.`}
        </Text>
      </View>
    </View>
  )
}
