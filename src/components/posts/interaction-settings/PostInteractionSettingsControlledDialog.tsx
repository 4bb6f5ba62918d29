import type {DialogControl} from '@/components/Dialog'
import {isQuoteAllowed} from '@/lib/posts/who-may-quote'
import {useAnalytics} from '@/state/analytics/analytics'
import {type FormProps, PostInteractionSettingsForm} from './PostInteractionSettingsForm'
import {SettingsSheet} from './SettingsSheet'

interface Props extends FormProps {
  control: DialogControl
  /** Something was changed since the sheet opened. */
  isDirty?: boolean
  /** The choice is to be kept for further posts. */
  persist?: boolean
}

/** The settings of a post that is being written. Whoever writes it keeps them. */
export function PostInteractionSettingsControlledDialog({
  control,
  isDirty = false,
  persist = false,
  ...form
}: Props) {
  const {metric} = useAnalytics()
  const record = () =>
    metric('composer:threadgate:save', {
      hasChanged: isDirty,
      persist,
      replyOptions: form.threadgateAllowUISettings.map(({type}) => type).join(','),
      quotesEnabled: isQuoteAllowed(form.postgate.embeddingRules),
    })
  return (
    <SettingsSheet control={control} stays={isDirty && persist} onClose={record}>
      <PostInteractionSettingsForm {...form} />
    </SettingsSheet>
  )
}
