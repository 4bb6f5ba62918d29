/*
 * Draws the button that saves a feed or list, or takes it out again, and carries out that change.
 * The outer component lets through only signed-in readers and feeds without a built-in stub, so
 * the hooks of the inner one run just where a button may appear. The inner one looks the uri up
 * among the saved feeds, and the entry it finds decides label, colour, icon and whether a press
 * writes at once or asks first. Both ways end in the same toggle.
 */
import {useLingui} from '@lingui/react/macro'
import type {GestureResponderEvent} from 'react-native'
import type {GeneratorView} from '@/atproto/lexicon/feed'
import type {ListView} from '@/atproto/lexicon/graph'
import {useOnce} from '@/base/useOnce'
import {Button, ButtonIcon, type ButtonProps, ButtonText} from '@/components/Button/Button'
import {Pin_Stroke2_Corner0_Rounded as Pin} from '@/components/icons/Pin'
import {Trash_Stroke2_Corner0_Rounded as Trash} from '@/components/icons/Trash'
import {Loader} from '@/components/Loader/Loader'
import * as Prompt from '@/components/Prompt'
import * as Toast from '@/components/Toast'
import {logger} from '@/logger'
import {getFeedTypeFromUri, getMirvakFeedStub} from '@/state/feeds/queries/source/source'
import {
  useAddSavedFeedsMutation,
  useRemoveFeedMutation,
} from '@/state/queries/preferences/mutations'
import {useKnownPreferences} from '@/state/queries/preferences/query'
import {useSession} from '@/state/session'

interface Props extends Partial<Omit<ButtonProps, 'onPress' | 'children'>> {
  view: GeneratorView | ListView
  /** Puts it on Home, too. */
  pin?: boolean
  /** Without it the button is a sign alone. */
  text?: boolean
}

/** Saves a feed or a list, and takes it out again. The two feeds that everybody has offer nothing. */
export function SaveButton(props: Props) {
  const {hasSession} = useSession()
  return hasSession && !getMirvakFeedStub(props.view.uri) ? <Inner {...props} /> : null
}

function Inner({view, pin = false, text = true, ...look}: Props) {
  const {t} = useLingui()
  const {uri} = view
  // Generators carry displayName and lists carry name, so the presence of the key tells the two
  // views apart.
  const name = 'displayName' in view ? view.displayName : view.name
  // Nothing until it is known; null for a feed that is not saved.
  const saved = useKnownPreferences(
    ({savedFeeds}) => savedFeeds.find(({value}) => value === uri) ?? null,
  )
  const {mutateAsync: add} = useAddSavedFeedsMutation()
  const {mutateAsync: remove} = useRemoveFeedMutation()
  const {isBusy, once} = useOnce()
  const question = Prompt.usePromptControl()
  // Compares strictly because null has to pass: a falsy test would also hide the button of a feed
  // that is known and not saved.
  if (saved === undefined) return null

  const toggle = (event: GestureResponderEvent) => {
    // Stands outside once, so the card is kept out of it on each press, whether or not a write
    // starts.
    keepFromCard(event)
    once(async () => {
      // Goes by the entry seen at the last render. A list with pin left out, for example, is added
      // with pinned false.
      const write = () =>
        saved ? remove(saved) : add([{type: getFeedTypeFromUri(uri), value: uri, pinned: pin}])
      try {
        await write()
        Toast.show(t`Your feeds were updated`)
      } catch (error) {
        logger.error('FeedCard: failed to update feeds', {safeMessage: String(error), pin})
        Toast.showError(
          error,
          t`Your feeds could not be changed. Check your connection and try again.`,
        )
      }
    })
  }
  // A running write comes first, so the loader shows in both directions.
  const Icon = isBusy ? Loader : saved ? Trash : Pin
  return (
    <>
      <Button
        label={saved ? t`Remove ${name} from your feeds` : pin ? t`Pin ${name}` : t`Save ${name}`}
        size="small"
        color={saved ? 'secondary' : 'primary'}
        shape={text ? 'default' : 'round'}
        {...look}
        // Never disabled: the press would reach the card behind it.
        onPress={event => {
          // Saving needs no question. For a saved feed the prompt opens and its confirm button
          // calls toggle; while a write runs, the press is taken but does nothing.
          if (!saved) return toggle(event)
          keepFromCard(event)
          if (!isBusy) question.open()
        }}
      >
        {(!saved || !text || isBusy) && (
          <ButtonIcon icon={Icon} position={text ? 'left' : undefined} />
        )}
        {text && <ButtonText>{saved ? t`Remove` : pin ? t`Pin` : t`Save`}</ButtonText>}
      </Button>
      <Prompt.Basic
        control={question}
        title={t`Remove from your feeds?`}
        description={t`${name} will be removed from your saved feeds, and from Home if it is pinned there.`}
        confirmButtonCta={t`Remove`}
        confirmButtonColor="negative"
        onConfirm={toggle}
      />
    </>
  )
}

/** The card around the button opens the feed. */
function keepFromCard(event: GestureResponderEvent) {
  // Cancels the default action, such as following a link on the web; the next call keeps the press
  // from handlers further up. A card may open by either way.
  event.preventDefault()
  event.stopPropagation()
}
