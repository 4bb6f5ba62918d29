/*
 * Joins the shared chat store to the message pane and the composer. Messages, draft, photos and
 * the pending question are read from that store, and what the user types, removes or sends goes
 * back through its functions. While a conversation loads, a loader takes the place of the pane,
 * but the composer stays below it and counts as busy. Cards with an exchange block get their own
 * renderer, and the rest go to the general one.
 */
import {Fragment} from 'react'
import {View} from 'react-native'
import {VornQuestionSheet} from '@/components/assistant/cards/interactive/VornQuestionSheet'
import {renderVornCards} from '@/components/assistant/cards/render'
import {useCardConfirm} from '@/components/assistant/thread/useCardConfirm'
import {useKitRTL} from '@/components/kit/direction'
import {Loader} from '@/components/Loader/Loader'
import {atoms as a} from '@/components/theme'
import type {AnswerCard} from '@/lib/assistant/cards/card'
import {Fade, Lifted} from '@/screens/assistant/ask/frame'
import type {RouteName} from '@/state/shell/routes/table'
import {studioChat} from '@/state/studio/chat/chat'
import {VornComposer} from '../composer/VornComposer'
import {ExchangeBlockRenderer, hasExchangeBlock} from '../exchange'
import {VornConversationPane} from '../VornConversationPane'

interface Props {
  /** Rises with each wish to type here. */
  focusAt: number
  /**
   * Passed on to the exchange blocks alone; the general cards get only the confirm function.
   */
  onZoomIn: (key: string) => void
  /** Opens a page of the studio beside the conversation. */
  onOpenPage: (route: RouteName) => void
}

/** The studio's conversation with the assistant, over the cockpit. */
export function Conversation({focusAt, onZoomIn, onOpenPage}: Props) {
  // The draft and the photos live in the store and not in this component, so unmounting it does
  // not by itself lose them. The words of the coming answer are not read here but handed down as a
  // store of their own.
  const {msgs, busy, isLoading, question, draft, images, liveSteps, number} =
    studioChat.store.useValue()
  const isRTL = useKitRTL()
  const confirm = useCardConfirm()
  // Both are called without their object from here on, so they must not depend on it as their
  // receiver.
  const {change, send} = studioChat

  // The cards are rendered one at a time, which keeps their order when the two kinds alternate;
  // the general renderer takes a list and so gets a list of one. The place in the list is the key,
  // which suits cards that do not change places.
  const renderCardsWithExchange = (cards: readonly AnswerCard[]) =>
    cards.map((card, at) =>
      hasExchangeBlock(card) ? (
        <View key={at} style={a.py_sm}>
          <ExchangeBlockRenderer
            card={card}
            onZoomIn={onZoomIn}
            onOpenPage={onOpenPage}
            isRTL={isRTL}
          />
        </View>
      ) : (
        <Fragment key={at}>{renderVornCards([card], confirm)}</Fragment>
      ),
    )
  const submit = () => {
    // The draft and photos are emptied only when the send is accepted; otherwise they stay in the
    // composer for another try.
    if (send(draft, images)) change({draft: '', images: []})
  }
  return (
    <Lifted>
      {isLoading ? (
        <View style={[a.flex_1, a.align_center, a.justify_center]}>
          <Loader size="xl" />
        </View>
      ) : (
        <VornConversationPane
          // A list that was made for one conversation begins anew with the next.
          key={number}
          msgs={msgs}
          liveSteps={liveSteps}
          busy={busy}
          words={studioChat.words}
          renderCards={renderCardsWithExchange}
          onSend={send}
          onAgain={studioChat.again}
          onSelectConversation={({id, title}) => void studioChat.restoreVornConversation(id, title)}
        />
      )}
      <View style={[a.px_md, a.gap_sm]}>
        <Fade />
        {question && <VornQuestionSheet card={question} onLater={studioChat.later} />}
        <VornComposer
          words={draft}
          onType={words => change({draft: words})}
          images={images}
          onImagesChange={next => change({images: next})}
          onSend={submit}
          onStop={busy ? studioChat.stop : undefined}
          isBusy={busy || isLoading}
          focusAt={focusAt}
        />
      </View>
    </Lifted>
  )
}
