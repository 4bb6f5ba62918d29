/*
 * Sums up on a chip who may reply and quote, and opens the dialog where that is changed. The
 * settings live in the parent and are passed through to the dialog together with their callbacks.
 * Kept here is a snapshot from the moment of opening, against which the dialog learns whether
 * anything has changed. A first press also puts out the chip's dot for good, through a flag in the
 * device's storage.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import type {Postgate} from '@/atproto/lexicon/feed'
import {useDialogControl} from '@/components/Dialog'
import {Earth_Stroke2_Corner0_Rounded as Earth} from '@/components/icons/Earth'
import {Group3_Stroke2_Corner0_Rounded as Group} from '@/components/icons/Group3'
import {PostInteractionSettingsControlledDialog} from '@/components/posts/interaction-settings/PostInteractionSettingsControlledDialog'
import {audienceOf} from '@/lib/posts/interaction-choices'
import {isQuoteAllowed} from '@/lib/posts/who-may-quote'
import type {ThreadgateAllowUISetting} from '@/lib/posts/who-may-reply'
import {dismissKeyboard} from '@/platform/keyboard/views'
import {useThreadgateNudged} from '@/state/composer/useThreadgateNudged'
import {SettingChip} from './SettingChip'

interface Props {
  postgate: Postgate
  onChangePostgate: (postgate: Postgate) => void
  threadgateAllowUISettings: readonly ThreadgateAllowUISetting[]
  onChangeThreadgateAllowUISettings: (settings: ThreadgateAllowUISetting[]) => void
  disabled: boolean
}

/** Who may reply to the new thread and quote it. */
export function ThreadgateBtn({disabled, ...settings}: Props) {
  const {t} = useLingui()
  const control = useDialogControl()
  const [nudged, setNudged] = useThreadgateNudged()
  // Both settings as one string, so that they are compared by content: a new array with the same
  // rules in the same order does not count as a change.
  const now = JSON.stringify([settings.postgate.embeddingRules, settings.threadgateAllowUISettings])
  const [opened, setOpened] = useState(now)
  const audience = audienceOf(settings.threadgateAllowUISettings)
  const said = {
    everybody: t`Everybody can reply`,
    groups: t`Some people can reply`,
    nobody: t`Nobody can reply`,
  }[audience]
  // With replies open to all and quotes off, the chip reads "Everybody can reply, no quotes".
  const value = isQuoteAllowed(settings.postgate.embeddingRules) ? said : t`${said}, no quotes`
  return (
    <>
      <SettingChip
        testID="openReplyGateButton"
        icon={audience === 'everybody' ? Earth : Group}
        value={value}
        hint={t`Who can reply and quote`}
        disabled={disabled}
        isNew={!nudged}
        onPress={() => {
          // The snapshot is taken anew at each opening. Otherwise changes from an earlier visit
          // would still count as unsaved.
          dismissKeyboard()
          setNudged(true)
          setOpened(now)
          control.open()
        }}
      />
      <PostInteractionSettingsControlledDialog
        control={control}
        {...settings}
        isDirty={now !== opened}
        onSave={() => control.close()}
      />
    </>
  )
}
