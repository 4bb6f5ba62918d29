import {useLingui} from '@lingui/react/macro'
import {SettingsGroup, SettingsRow} from '@/components/settings/settings-kit'
import {languageName} from '@/locale/language-names'
import {useVoice} from '@/state/assistant/voice/voice'
import {useVoiceLine} from './useStatusWords'

/** The voice with which the assistant reads its answers aloud. */
export function AssistantVoiceRows() {
  const {t, i18n} = useLingui()
  const voice = useVoice()
  const line = useVoiceLine(voice, languageName(voice.lang, i18n.locale) ?? voice.lang)
  return (
    <SettingsGroup title={t`Spoken answers`}>
      <SettingsRow
        title={voice.status === 'ready' ? t`Ready` : t`Voice`}
        subtitle={line}
        subtitleWhole
      />
    </SettingsGroup>
  )
}
