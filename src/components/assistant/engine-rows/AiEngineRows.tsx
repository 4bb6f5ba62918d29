import {useLingui} from '@lingui/react/macro'
import {useEffect} from 'react'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {useReading} from '@/components/kit/reading'
import {SURFACE_ROW_PAD_Y} from '@/components/kit/tokens'
import {SettingsGroup, SettingsRow, SettingsToggleRow} from '@/components/settings/settings-kit'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {showAlert} from '@/platform/alert'
import {copyText} from '@/platform/clipboard'
import {diagnosticsOf} from '@/state/assistant/engine/diagnostics'
import {pauseDownload} from '@/state/assistant/model/fetching'
import {
  cancelDownload,
  ensureStarted,
  removeModel,
  setOff,
  setWifiOnly,
  startDownload,
} from '@/state/assistant/model/model'
import {type AiEngineState, useAiEngine} from '@/state/assistant/model/state'
import {sizeOf, useReasonWords, useStatusWords} from './useStatusWords'

/** The language model on this phone: how it is, and what can be done about it. */
export function AiEngineRows() {
  const {t} = useLingui()
  const engine = useAiEngine()
  const reasonWords = useReasonWords()
  useEffect(ensureStarted, [])
  const {status, spec, wifiOnly, lastAnswer} = engine
  const canHave = status === 'off' || (!!spec && status !== 'needs-update')
  return (
    <SettingsGroup title={t`Answers on this phone`}>
      <Status engine={engine} />
      {canHave && (
        <SettingsToggleRow
          testID="engineOn"
          title={t`Answer short questions here`}
          subtitle={t`Quickly, and without a connection, too.`}
          value={status !== 'off'}
          onChange={on => setOff(!on)}
        />
      )}
      {canHave && status !== 'off' && (
        <SettingsToggleRow
          testID="engineWifiOnly"
          title={t`Download over Wi-Fi only`}
          value={wifiOnly}
          onChange={setWifiOnly}
        />
      )}
      {lastAnswer?.from === 'cloud' && (
        <SettingsRow
          title={t`The last answer came from our servers`}
          subtitle={reasonWords(lastAnswer.reason)}
          subtitleWhole
        />
      )}
      <SettingsRow
        title={t`Copy the diagnostics`}
        onPress={() => {
          void copyText(diagnosticsOf(engine)).then(() => Toast.show(t`Copied`))
        }}
      />
    </SettingsGroup>
  )
}

function Status({engine}: {engine: AiEngineState}) {
  const {atoms} = useTheme()
  const {word, line} = useStatusWords(engine)
  const {row, textStart} = useReading()
  const acts = useActs(engine)
  const {status, progress} = engine
  const isPartial = !!progress?.total && ['downloading', 'paused', 'waiting-wifi'].includes(status)
  return (
    <View testID="engineStatus" style={[a.px_md, a.gap_sm, {paddingVertical: SURFACE_ROW_PAD_Y}]}>
      <View style={a.gap_2xs}>
        <Text style={[a.text_md, a.font_medium, textStart]}>{word}</Text>
        <Text style={[a.text_sm, a.leading_snug, textStart, atoms.text_contrast_medium]}>
          {line}
        </Text>
      </View>
      {isPartial && <Bar share={progress.bytes / progress.total} />}
      {acts.length > 0 && (
        <View style={[row, a.flex_wrap, a.gap_sm]}>
          {acts.map(({label, act, isMain}) => (
            <Button
              key={label}
              label={label}
              size="small"
              variant="solid"
              color={isMain ? 'primary' : 'secondary'}
              onPress={act}
            >
              <ButtonText>{label}</ButtonText>
            </Button>
          ))}
        </View>
      )}
    </View>
  )
}

function Bar({share}: {share: number}) {
  const {palette} = useTheme()
  const {row} = useReading()
  const percent = Math.round(Math.min(1, share) * 100)
  return (
    <View
      accessibilityRole="progressbar"
      accessibilityValue={{min: 0, max: 100, now: percent}}
      style={[
        row,
        a.rounded_full,
        a.overflow_hidden,
        {height: 4, backgroundColor: palette.contrast_100},
      ]}
    >
      <View style={{width: `${percent}%`, backgroundColor: palette.primary_500}} />
    </View>
  )
}

interface Act {
  label: string
  act: () => void
  isMain?: boolean
}

/** What can be done about the model as it stands. */
function useActs({status, spec}: AiEngineState): Act[] {
  const {t, i18n} = useLingui()
  const start = () => void startDownload()
  const cancel = {label: t`Cancel the download`, act: cancelDownload}
  if (!spec) return []
  switch (status) {
    case 'absent':
      return [{label: t`Download`, act: start, isMain: true}]
    case 'waiting-wifi':
      return [
        {
          label: t`Use mobile data (${sizeOf(i18n, spec.bytes)})`,
          act: () => void startDownload({cellular: true}),
        },
        cancel,
      ]
    case 'downloading':
      return [{label: t`Pause`, act: pauseDownload}, cancel]
    case 'paused':
      return [{label: t`Resume`, act: start, isMain: true}, cancel]
    case 'failed':
      return [{label: t`Try again`, act: start, isMain: true}]
    case 'ready':
      return [
        {
          label: t`Remove the model`,
          act: () =>
            showAlert(
              t`Remove the model?`,
              t`To have it again, you will need to download it again.`,
              [
                {text: t`Cancel`, style: 'cancel'},
                {text: t`Remove`, style: 'destructive', onPress: removeModel},
              ],
            ),
        },
      ]
    default:
      return []
  }
}
