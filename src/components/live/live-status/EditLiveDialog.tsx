import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import type {StatusView} from '@/atproto/lexicon/actor'
import type {ExternalView} from '@/atproto/lexicon/embed'
import {PLACED, useOnce} from '@/base/useOnce'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {FormField} from '@/components/forms/FormField'
import {FormTitle} from '@/components/forms/FormTitle'
import {Still} from '@/components/forms/Still'
import {ChainLink_Stroke2_Corner0_Rounded as ChainLink} from '@/components/icons/ChainLink'
import {Clock_Stroke2_Corner0_Rounded as Clock} from '@/components/icons/Clock'
import {useReading} from '@/components/kit/reading'
import {Loader} from '@/components/Loader/Loader'
import {useOpenLive} from '@/components/live/useOpenLive'
import {Admonition} from '@/components/notes/Admonition'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useDebouncedValue} from '@/lib/async/slow-values'
import {displayDuration} from '@/lib/bookings/durations'
import {useCleanError} from '@/lib/errors/texts'
import {LIVE_MINUTES} from '@/lib/live/limits'
import {useOpenState} from '@/state/kept-forms'
import {useLiveStreamOf} from '@/state/live/live-now'
import {
  useLiveLinkMetaQuery,
  useRemoveLiveStatusMutation,
  useUpsertLiveStatusMutation,
} from '@/state/live/queries/live-status'
import {useSession} from '@/state/session'
import {useTellFailure} from '@/state/shell/tell-failure'
import {LinkPreview} from './LinkPreview'

interface Props {
  control: Dialog.DialogControl
  status: Partial<StatusView>
  embed?: ExternalView
}

/** What others are told while one is live: corrected or ended here. */
export function EditLiveDialog({control, ...shown}: Props) {
  const {t} = useLingui()
  return (
    <Dialog.Outer control={control} nativeOptions={{preventExpansion: true}} testID="editLive">
      <Dialog.Handle />
      <Dialog.ScrollableInner label={t`You are live`} contentContainerStyle={a.gap_lg}>
        <FormTitle>{t`You are live`}</FormTitle>
        <Editor {...shown} />
      </Dialog.ScrollableInner>
    </Dialog.Outer>
  )
}

const CHECK_AFTER_MS = 500

/** Nobody types where an address begins, and old ones begin otherwise. */
const addressOf = (typed: string) => {
  const text = typed.trim().replace(/^http:\/\//i, 'https://')
  return !text || /^[a-z][a-z\d+.-]*:\/\//i.test(text) ? text : `https://${text}`
}

function Editor({status, embed}: Omit<Props, 'control'>) {
  const {t, i18n} = useLingui()
  const {row} = useReading()
  const {atoms} = useTheme()
  const cleanError = useCleanError()
  const {close} = Dialog.useDialogContext()
  const before = embed?.external.uri ?? ''
  const [typed, setTyped] = useOpenState('link to a live', before)
  const [openedAt] = useState(() => Date.now())
  const url = addressOf(typed)
  const settled = useDebouncedValue(url, CHECK_AFTER_MS)
  const hasChanged = url !== before
  const check = useLiveLinkMetaQuery(hasChanged ? settled : '')
  const save = useUpsertLiveStatusMutation(close)
  const remove = useRemoveLiveStatusMutation(close)
  const {isBusy, once} = useOnce()
  const {fail} = useTellFailure()
  const stream = useLiveStreamOf(useSession().currentAccount?.did)
  const open = useOpenLive()

  const isChecked = settled === url
  const found = isChecked && hasChanged ? check.data : undefined
  const failure = save.error ?? remove.error
  const {clean, raw} = cleanError(failure)
  const refused = isChecked && hasChanged ? check.error : null
  const wrong = failure
    ? clean || raw || String(failure)
    : refused instanceof TypeError
      ? t`This is not a web address.`
      : refused?.message
  const forgetFailure = () => {
    save.reset()
    remove.reset()
  }
  // What fails is told below the link, and to whoever has closed it.
  const press = (act: () => Promise<unknown>) =>
    once(() => {
      forgetFailure()
      return act().then(
        () => PLACED,
        error => fail(error),
      )
    })
  const left = Math.max(1, (Date.parse(status.expiresAt ?? '') - openedAt) / 60_000 || 0)
  const lasts = displayDuration(i18n, found ? LIVE_MINUTES : left)
  const endLabel = stream ? t`Remove the link` : t`No longer show me as live`
  const card = embed && {...embed.external, url: before, image: embed.external.thumb}
  return (
    <>
      {stream && (
        <Button
          label={t`Open your live`}
          size="large"
          color="primary"
          onPress={() => close(() => open(stream))}
        >
          <ButtonText>{t`Open your live`}</ButtonText>
        </Button>
      )}
      <Still isOn={isBusy} style={a.gap_sm}>
        <FormField
          testID="liveLink"
          icon={ChainLink}
          isLatin
          label={t`Link to your live`}
          placeholder="twitch.tv/…"
          keyboardType="url"
          inputMode="url"
          defaultValue={typed}
          onChangeText={text => {
            setTyped(text)
            // What went wrong before was about another link.
            forgetFailure()
          }}
          isInvalid={!!refused}
        />
        {!!url && !refused && <LinkPreview link={hasChanged ? found : card} />}
        {!!wrong && <Admonition type="error">{wrong}</Admonition>}
      </Still>
      {(found || !stream) && (
        <View style={[row, a.align_center, a.gap_sm]}>
          <Clock size="sm" fill={atoms.text_contrast_medium.color} />
          <Text style={[a.flex_1, atoms.text_contrast_medium]}>
            {found ? t`You are shown as live for ${lasts}` : t`It ends by itself in ${lasts}`}
          </Text>
        </View>
      )}
      <View style={a.gap_sm}>
        {hasChanged && !!url && (
          <Button
            testID="saveLiveStatus"
            label={t`Save`}
            size="large"
            color="primary"
            disabled={!found || isBusy}
            onPress={() => found && press(() => save.mutateAsync(found))}
          >
            <ButtonText>{t`Save`}</ButtonText>
            {save.isPending && <ButtonIcon icon={Loader} />}
          </Button>
        )}
        {/* Whoever is live in the app is shown as live until that is over: only a link can go before. */}
        {(!stream || !!embed) && (
          <Button
            testID="endLiveStatus"
            label={endLabel}
            size="large"
            color="secondary"
            disabled={isBusy}
            onPress={() => press(() => remove.mutateAsync())}
          >
            <ButtonText>{endLabel}</ButtonText>
            {remove.isPending && <ButtonIcon icon={Loader} />}
          </Button>
        )}
      </View>
    </>
  )
}
