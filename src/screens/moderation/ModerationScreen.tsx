import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import type {ReactNode} from 'react'
import {View} from 'react-native'
import type {LabelPreference} from '@/atproto/lexicon/actor'
import {findGlobalLabel} from '@/atproto/moderation/labels'
import {useGlobalDialogsControlContext} from '@/components/Dialog/global'
import * as SegmentedControl from '@/components/forms/SegmentedControl'
import {EyeSlash_Stroke2_Corner0_Rounded as EyeSlash} from '@/components/icons/EyeSlash'
import {Filter_Stroke2_Corner0_Rounded as Filter} from '@/components/icons/Filter'
import {PersonGroup_Stroke2_Corner2_Rounded as Group} from '@/components/icons/PersonGroup'
import {PersonX_Stroke2_Corner0_Rounded_Large as PersonX} from '@/components/icons/PersonX'
import {useReading} from '@/components/kit/reading'
import {
  MirvakSettingsScreen,
  SettingsGroup,
  SettingsRow,
  SettingsToggleRow,
} from '@/components/settings/settings-kit'
import {useWanted} from '@/components/settings/settings-kit/useWanted'
import {WithPreferences} from '@/components/settings/settings-kit/WithPreferences'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {SELF_LABELS} from '@/lib/moderation/labels'
import {useAgeAssurance} from '@/state/age/age-assurance'
import {useGlobalLabelStrings} from '@/state/moderation/label-info'
import type {UsePreferencesQueryResponse as Preferences} from '@/state/queries/preferences/defaults'
import {
  usePreferencesSetAdultContentMutation,
  usePreferencesSetContentLabelMutation,
} from '@/state/queries/preferences/mutations'

/** What the reader wants to see of the network, and whom. */
export function ModerationScreen() {
  const {t} = useLingui()
  return (
    <MirvakSettingsScreen title={t`Moderation`} testID="moderationScreen">
      <WithPreferences rows={5} message={t`Your moderation settings could not be loaded.`}>
        {preferences => <ModerationScreenInner preferences={preferences} />}
      </WithPreferences>
    </MirvakSettingsScreen>
  )
}

function ModerationScreenInner({preferences}: {preferences: Preferences}) {
  const {t} = useLingui()
  const navigation = useNavigation()
  const {mutedWordsDialogControl} = useGlobalDialogsControlContext()
  return (
    <>
      <SettingsGroup title={t`What you don’t want to see`}>
        <SettingsRow
          icon={Filter}
          title={t`Muted words and tags`}
          onPress={mutedWordsDialogControl.open}
        />
        <SettingsRow
          icon={Group}
          title={t`Moderation lists`}
          onPress={() => navigation.navigate('ModerationModlists')}
        />
        <SettingsRow
          icon={EyeSlash}
          title={t`Muted accounts`}
          onPress={() => navigation.navigate('ModerationMutedAccounts')}
        />
        <SettingsRow
          icon={PersonX}
          title={t`Blocked accounts`}
          onPress={() => navigation.navigate('ModerationBlockedAccounts')}
        />
      </SettingsGroup>
      <Filters {...preferences.moderationPrefs} />
    </>
  )
}

function Filters({adultContentEnabled, labels}: Preferences['moderationPrefs']) {
  const {t} = useLingui()
  const {flags} = useAgeAssurance()
  const {mutateAsync: setAdultContent} = usePreferencesSetAdultContentMutation()
  const [wanted, setWanted] = useWanted(adultContentEnabled, enabled => setAdultContent({enabled}))
  const isAdult = wanted && !flags.adultContentDisabled
  // Only those that change something: what is adult is left out anyway while adult content is off.
  const shown = flags.adultContentDisabled
    ? []
    : SELF_LABELS.filter(label => isAdult || !findGlobalLabel(label)?.flags.includes('adult'))
  return (
    <SettingsGroup
      title={t`Pictures with a warning`}
      footnote={
        flags.adultContentDisabled
          ? t`Adult content is for people whom we know to be 18 or over.`
          : undefined
      }
    >
      <SettingsToggleRow
        title={t`Adult content`}
        value={isAdult}
        disabled={flags.adultContentDisabled}
        onChange={setWanted}
      />
      {shown.map(label => (
        <LabelFilter key={label} label={label} setting={labels[label]} />
      ))}
    </SettingsGroup>
  )
}

function LabelFilter({label, setting}: {label: string; setting?: LabelPreference}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {name, description} = useGlobalLabelStrings()[label]
  const {mutateAsync} = usePreferencesSetContentLabelMutation()
  const stored = setting ?? findGlobalLabel(label)?.defaultSetting ?? 'warn'
  const [wanted, setWanted] = useWanted(stored, visibility =>
    mutateAsync({label, visibility, labelerDid: undefined}),
  )
  const options: [LabelPreference, string][] = [
    ['ignore', t`Show`],
    ['warn', t`Warn`],
    ['hide', t`Hide`],
  ]
  return (
    <View style={[a.px_md, a.py_md, a.gap_sm]}>
      <Aligned>
        <Text style={a.font_semi_bold}>{name}</Text>
        <Text style={[a.text_sm, atoms.text_contrast_medium]}>{description}</Text>
      </Aligned>
      <SegmentedControl.Root type="radio" label={name} value={wanted} onChange={setWanted}>
        {options.map(([value, text]) => (
          <SegmentedControl.Item key={value} value={value} label={text}>
            <SegmentedControl.ItemText>{text}</SegmentedControl.ItemText>
          </SegmentedControl.Item>
        ))}
      </SegmentedControl.Root>
    </View>
  )
}

const Aligned = ({children}: {children: ReactNode}) => (
  <View style={[a.gap_2xs, useReading().alignStart]}>{children}</View>
)
