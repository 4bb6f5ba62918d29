/*
 * Shows the posts that wait in the outbox as rows, either all of them or those that belong to one
 * place. Each row can be opened for editing, and one that carries a question or problem in asks
 * can also be sent again. Both actions go to the outbox state by account and id; the rows keep no
 * copy and redraw from useUnsent.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {DraftWords} from '@/components/composer/drafts/DraftWords'
import {Clock_Stroke2_Corner0_Rounded as Clock} from '@/components/icons/Clock'
import {useIslandPress} from '@/components/island/press'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {PostJob} from '@/state/composer/post-job'
import {editUnsent} from '@/state/composer/unsent'
import {type ShownUnsent, sendAgain, type Unsent, useUnsent} from '@/state/outbox/outbox'
import {useSession} from '@/state/session'

interface Props {
  /** The post whose answers are shown; `null` shows new posts. Without it these are all that wait. */
  under?: string | null
  /** How wide the faces are in the rows around it. */
  faceWidth?: number
  /** It leads away from where the rows stand. */
  onEdit?: () => void
}

/**
 * A reply belongs under its direct parent, its thread's root and the post whose comments it was
 * written in. An answer to comment B in the thread of A is therefore found under both A and B.
 * Only some kinds of origin have commentsOf, hence the check with "in"; the false it may leave
 * never equals an address.
 */
const isUnder = ({replyTo, from}: PostJob, uri: string | null) =>
  uri
    ? [replyTo?.uri, replyTo?.root?.uri, 'commentsOf' in from && from.commentsOf].includes(uri)
    : !replyTo

/** What was posted without a network, until it is out. The rows have no room at their sides. */
export function WaitingPosts({under, faceWidth, onEdit}: Props) {
  const {currentAccount} = useSession()
  const all = useUnsent('post')
  // Undefined and null mean different things here, so a plain truth test would mix up "all" with
  // "new posts".
  const posts = under === undefined ? all : all.filter(({job}) => isUnder(job, under))
  // Without an account there is no did, which editing and sending again both need.
  if (!currentAccount || !posts.length) return null
  const {did} = currentAccount
  const edit = (item: Unsent<PostJob>) => {
    // The caller leaves first, for example by closing the drafts dialog, and then the post is
    // opened for editing.
    onEdit?.()
    editUnsent(did, item)
  }
  return posts.map(item => (
    <Row
      key={item.id}
      item={item}
      faceWidth={faceWidth}
      onEdit={() => edit(item)}
      onAgain={() => void sendAgain(did, item.id)}
    />
  ))
}

interface RowProps extends Pick<Props, 'faceWidth'> {
  item: ShownUnsent<PostJob>
  onEdit: () => void
  onAgain: () => void
}

function Row({item: {id, asks, job, isGoing}, faceWidth, onEdit, onAgain}: RowProps) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const {listed, row} = useReading()
  const press = useIslandPress()
  const {title, thread} = job.written
  // A title wins over the text. A blank one trims to an empty string and is passed over by ||, so
  // the title "  " with the posts "" and "Hello" gives "Hello".
  const words = title?.trim() || thread.posts.find(({text}) => text.trim())?.text.trim()
  // What the outbox asks comes before the other two states; the same value turns the row red and
  // brings up the button. While a post is going out the row can't be pressed, so it isn't changed
  // midway.
  const status = asks ?? (isGoing ? t`Sending…` : t`Waiting for the network`)
  const color = asks ? palette.negative_600 : atoms.text_contrast_medium.color
  return (
    <View style={[row, a.align_center, a.gap_md, a.py_md]}>
      <Pressable
        testID={`unsent-${id}`}
        accessibilityRole="button"
        accessibilityLabel={listed([words ?? t`Without text`, status])}
        accessibilityHint={t`Opens it to change it`}
        disabled={isGoing}
        {...press(onEdit)}
        style={({pressed}) => [row, a.flex_1, a.gap_md, pressed && {opacity: 0.6}]}
      >
        <View style={[a.align_center, {width: faceWidth}]}>
          <Clock size="md" fill={color} />
        </View>
        <View style={[a.flex_1, a.gap_2xs]}>
          <DraftWords text={words} />
          <Text style={[a.text_sm, a.leading_snug, {color}]}>{status}</Text>
        </View>
      </Pressable>
      {asks && (
        <Button label={t`Send again`} size="small" color="secondary" {...press(onAgain)}>
          <ButtonText>{t`Send again`}</ButtonText>
        </Button>
      )}
    </View>
  )
}
