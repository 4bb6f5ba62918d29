import {useLingui} from '@lingui/react/macro'
import {
  MirvakSettingsScreen,
  SettingsGroup,
  SettingsToggleRow,
} from '@/components/settings/settings-kit'
import {embedPlayerSources, externalEmbedLabels} from '@/lib/strings/embed-player'
import {useExternalEmbedsPrefs, useSetExternalEmbedPref} from '@/state/preferences'

export function ExternalEmbedsSettingsScreen() {
  const {t} = useLingui()
  const choices = useExternalEmbedsPrefs()
  const choose = useSetExternalEmbedPref()
  return (
    <MirvakSettingsScreen title={t`Players from other sites`} testID="externalEmbedsSettings">
      <SettingsGroup
        title={t`Play in posts`}
        footnote={t`A site learns that you are playing something from it. You are asked the first time. What is off stays a link.`}
      >
        {embedPlayerSources.map(source => (
          <SettingsToggleRow
            key={source}
            title={externalEmbedLabels[source]}
            value={choices[source] !== 'hide'}
            onChange={shown => choose(source, shown ? undefined : 'hide')}
          />
        ))}
      </SettingsGroup>
    </MirvakSettingsScreen>
  )
}
