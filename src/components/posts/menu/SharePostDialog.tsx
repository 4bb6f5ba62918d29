import type {Post, PostView} from '@/atproto/lexicon/feed'
import type {DialogControl} from '@/components/Dialog'
import {readableText} from '@/state/composer/sound-notice'
import {WatchOptionsDialog, WatchOptionsDialogInner} from './WatchOptionsDialog'

interface Props {
  post: PostView
}

const wordsOf = ({record}: PostView) => readableText(record as Post)

/** The ways to hand a post on. */
export const SharePostDialog = ({control, post}: Props & {control: DialogControl}) => (
  <WatchOptionsDialog control={control} post={post} richText={wordsOf(post)} />
)

/** For a dialog that is open already. */
export const SharePostDialogInner = ({post}: Props) => (
  <WatchOptionsDialogInner post={post} richText={wordsOf(post)} />
)
