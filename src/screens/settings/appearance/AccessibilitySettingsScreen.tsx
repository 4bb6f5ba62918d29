import {useLingui} from '@lingui/react/macro'
import {
  MirvakSettingsScreen,
  SettingsGroup,
  SettingsToggleRow,
} from '@/components/settings/settings-kit'
import {
  useAutoplayDisabled,
  useHapticsDisabled,
  useLargeAltBadgeEnabled,
  useRequireAltTextEnabled,
  useSetAutoplayDisabled,
  useSetHapticsDisabled,
  useSetLargeAltBadgeEnabled,
  useSetRequireAltTextEnabled,
  useSetSubtitlesEnabled,
  useSubtitlesEnabled,
} from '@/state/preferences'

export function AccessibilitySettingsScreen() {
  const {t} = useLingui()
  const setAutoplayDisabled = useSetAutoplayDisabled()
  const setHapticsDisabled = useSetHapticsDisabled()
  return (
    <MirvakSettingsScreen title={t`Accessibility`} testID="accessibilitySettings">
      <SettingsGroup title={t`Descriptions of pictures`}>
        <SettingsToggleRow
          title={t`Describe pictures before posting`}
          subtitle={t`A post waits until each of its pictures has a description.`}
          value={useRequireAltTextEnabled()}
          onChange={useSetRequireAltTextEnabled()}
        />
        <SettingsToggleRow
          title={t`Large “ALT” badge`}
          subtitle={t`On pictures that have a description.`}
          value={useLargeAltBadgeEnabled()}
          onChange={useSetLargeAltBadgeEnabled()}
        />
      </SettingsGroup>
      <SettingsGroup title={t`Motion and touch`}>
        <SettingsToggleRow
          title={t`Videos and GIFs play by themselves`}
          subtitle={t`Off, the app uses less mobile data.`}
          value={!useAutoplayDisabled()}
          onChange={plays => setAutoplayDisabled(!plays)}
        />
        <SettingsToggleRow
          title={t`Captions`}
          subtitle={t`What is said in a video appears in its picture, where it was written down.`}
          value={useSubtitlesEnabled()}
          onChange={useSetSubtitlesEnabled()}
        />
        <SettingsToggleRow
          title={t`Vibration`}
          subtitle={t`A light touch when you tap something.`}
          value={!useHapticsDisabled()}
          onChange={vibrates => setHapticsDisabled(!vibrates)}
        />
      </SettingsGroup>
    </MirvakSettingsScreen>
  )
}
