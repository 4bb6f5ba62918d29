/*
 * Draws two groups of the look form: the top of the pages, with its logo, name and scrolling, and
 * the links to other networks. Neither group keeps state: each input sends a partial edit through
 * change and gets its new value back in form. The logo picker also reports through onBusy, which
 * belongs to the same hook that LookForm asks before it saves. Even the folding of the links
 * travels as an edit.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {QuietButton} from '@/components/forms/buttons'
import {SingleImagePicker} from '@/components/single-image/SingleImagePicker'
import {SwitchRow} from '@/components/studio-kit/SwitchRow'
import {atoms as a} from '@/components/theme'
import {HFInputRow, useFormColors} from '@/components/web-store/builder/form'
import {NAME_MAX} from '@/lib/business/limits'
import {LONGEST_SOCIAL_NAME} from '@/lib/web-store/limits'
import {SOCIAL_KEYS, type SocialKey} from '@/lib/web-store/settings/flat'
import type {GroupProps} from './LookForm'
import {Card, Row, SectionTitle} from './pieces'

/**
 * The box has the same shape as the ratio: 120 by 60 is 2 to 1, so the numbers have to change
 * together. The cast makes the ratio a pair, where TypeScript would infer an array of any length.
 */
const LOGO = {width: 120, height: 60, aspectRatio: [2, 1] as [number, number]}

/** What stands at the top of every page. */
export function Header({form, change, onBusy}: GroupProps & {onBusy: (isBusy: boolean) => void}) {
  // The switch for stickyHeader is off only when the value is exactly false. A look that has never
  // set it therefore shows the switch on, where a plain test for truth would show it off.
  const {t} = useLingui()
  const colors = useFormColors()
  return (
    <View>
      <SectionTitle>{t`Top of every page`}</SectionTitle>
      <Card border={colors.border}>
        <View style={[a.p_lg, a.gap_xs]}>
          <SingleImagePicker
            {...LOGO}
            label={t`Logo`}
            value={form.logoImage || undefined}
            onChange={logoImage => change({logoImage})}
            onBusy={onBusy}
          />
          {!!form.logoImage && (
            <QuietButton label={t`Remove the logo`} onPress={() => change({logoImage: ''})} />
          )}
        </View>
        <HFInputRow
          testID="logoText"
          label={t`Name of the shop there`}
          value={form.logoText ?? ''}
          maxLength={NAME_MAX}
          colors={colors}
          onChangeText={logoText => change({logoText})}
        />
        <View style={[a.px_lg, {borderTopWidth: 1, borderTopColor: colors.border}]}>
          <SwitchRow
            name="lookSticky"
            label={t`It stays in sight`}
            description={t`Even while visitors scroll`}
            value={form.stickyHeader !== false}
            onChange={stickyHeader => change({stickyHeader})}
          />
        </View>
      </Card>
    </View>
  )
}

/**
 * Names of networks are the same in every language, so they are not translated. A key added to
 * SocialKey needs its name here before the code compiles.
 */
const NETWORKS: Record<SocialKey, string> = {
  instagram: 'Instagram',
  facebook: 'Facebook',
  tiktok: 'TikTok',
  youtube: 'YouTube',
  whatsapp: 'WhatsApp',
}

/** Where else people find the shop. */
export function Links({form, change}: GroupProps) {
  // WhatsApp differs from the others in its field: it asks for a phone number, with a sample
  // number and the keyboard for phones, while the rest take a username or a link.
  const {t, i18n} = useLingui()
  const colors = useFormColors()
  // Counts the networks that are filled in. With Instagram and TikTok filled in the row shows 2;
  // with none it shows no value at all instead of a 0.
  const count = SOCIAL_KEYS.filter(key => form[key]).length
  // Kept under a key of the form and not in local state. Where the key is missing, the links start
  // folded.
  const isOpen = !!form._socialOpen
  return (
    <View>
      <SectionTitle>{t`Links`}</SectionTitle>
      <Card border={colors.border}>
        <Row
          testID="socialLinks"
          label={t`Other networks`}
          value={count ? i18n.number(count) : undefined}
          border={colors.border}
          chevron
          isLast
          isOpen={isOpen}
          onPress={() => change({_socialOpen: !isOpen})}
        />
        {isOpen &&
          SOCIAL_KEYS.map(key => (
            <HFInputRow
              key={key}
              testID={`social-${key}`}
              label={NETWORKS[key]}
              isLatin
              placeholder={key === 'whatsapp' ? '+212 6 12 34 56 78' : t`Username or link`}
              keyboardType={key === 'whatsapp' ? 'phone-pad' : 'url'}
              value={form[key] ?? ''}
              maxLength={LONGEST_SOCIAL_NAME}
              colors={colors}
              onChangeText={text => change({[key]: text})}
            />
          ))}
      </Card>
    </View>
  )
}
