/*
 * Draws the foot of the composer: a line for a film that is not done, a suggested language, the
 * settings of the thread and the toolbar. The parts are given `at` and read what they need of the
 * writing themselves. Changes go back through `act`, and a failed film is tried again through
 * `retryFilm`.
 */
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {atoms as a} from '@/components/theme'
import {useKeyboardRoom} from '@/platform/keyboard/views'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {act} from '@/state/composer/changes'
import {retryFilm} from '@/state/composer/films'
import {activePost, filmOf} from '@/state/composer/readiness'
import {useWritten, type Written} from '@/state/composer/written'
import {useAgent} from '@/state/session'
import {PostLanguagesBtn} from './settings/PostLanguages'
import {SuggestedLanguage} from './settings/SuggestedLanguage'
import {ThreadgateBtn} from './settings/ThreadgateBtn'
import {Toolbar, type ToolbarProps} from './Toolbar'
import {VideoUploadToolbar} from './VideoUploadToolbar'

/** What the posts are set to, and the tools for the one that is being written, over the keyboard. */
export function ComposerFooter(props: ToolbarProps) {
  const {at, isReply, disabled} = props
  const {row} = useReading()
  const {bottom} = useSafeAreaInsets()
  // A raised keyboard already covers the bottom inset; keeping the padding then would leave a gap
  // between the toolbar and the keys.
  const isKeyboardUp = useKeyboardRoom() > 0
  return (
    <View style={{paddingBottom: isKeyboardUp ? 0 : bottom}}>
      <FilmLine at={at} />
      <SuggestedLanguage at={at} />
      <View style={[row, a.align_center, a.px_lg, a.gap_sm, a.py_sm]}>
        {!isReply && <Gates at={at} disabled={disabled} />}
        <PostLanguagesBtn disabled={disabled} />
      </View>
      <Toolbar {...props} />
    </View>
  )
}

/** The post whose film holds up the others, the one that is being written first. */
const unfinished = ({state}: Written) =>
  [activePost(state), ...state.thread.posts].find(
    post => (filmOf(post)?.status ?? 'done') !== 'done',
  )

/**
 * A post without a film counts as done. With A's film done, B's still on its way and C active
 * without one, C and A are passed over and B's film is shown. Were C's film unfinished too, C
 * would be found first.
 */
function FilmLine({at}: {at: string}) {
  const agent = useAgent()
  const postId = useWritten(at, now => unfinished(now)?.id)
  const film = useWritten(at, now => filmOf(unfinished(now) ?? activePost(now.state)))
  // Once no film is unfinished `postId` is undefined, and the line goes away.
  if (!postId || !film) return null
  return <VideoUploadToolbar video={film} onRetry={() => retryFilm({at, postId}, film, agent)} />
}

/**
 * Both gates belong to the thread and not to one post, so the actions name no post. ComposerFooter
 * leaves this out for a reply.
 */
function Gates({at, disabled}: {at: string; disabled: boolean}) {
  const postgate = useWritten(at, ({state}) => state.thread.postgate)
  const threadgate = useWritten(at, ({state}) => state.thread.threadgate)
  if (!postgate || !threadgate) return null
  return (
    <ThreadgateBtn
      postgate={postgate}
      onChangePostgate={next => act(at, {type: 'update_postgate', postgate: next})}
      threadgateAllowUISettings={threadgate}
      onChangeThreadgateAllowUISettings={next =>
        act(at, {type: 'update_threadgate', threadgate: next})
      }
      disabled={disabled}
    />
  )
}
