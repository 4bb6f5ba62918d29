/*
 * Explains why one more labeler can't be added and offers a single button to close;
 * SubscribeButton opens it when a change fails with MAX_LABELERS. The number ten is only words
 * here, so it has to be kept in line with the real limit by hand.
 */
import {useLingui} from '@lingui/react/macro'
import type {DialogControl} from '@/components/Dialog'
import * as Prompt from '@/components/Prompt'

/** Says that the user listens to as many labelers as there may be. */
export function CantSubscribePrompt({control}: {control: DialogControl}) {
  const {t} = useLingui()
  return (
    <Prompt.Outer control={control}>
      <Prompt.Content>
        <Prompt.TitleText>{t`You have enough moderation services`}</Prompt.TitleText>
        <Prompt.DescriptionText>
          {t`You can subscribe to ten at most. Unsubscribe from one of them first.`}
        </Prompt.DescriptionText>
      </Prompt.Content>
      <Prompt.Actions>
        <Prompt.Action cta={t`OK`} />
      </Prompt.Actions>
    </Prompt.Outer>
  )
}
