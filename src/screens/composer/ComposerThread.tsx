import {View} from 'react-native'
import {useWritten} from '@/state/composer/written'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {useSession} from '@/state/session'
import {ComposerPost} from './ComposerPost'

interface Props {
  at: string
  isReply: boolean
  editable: boolean
  /** The first post that has to be described before the thread can go out; new each time it is asked for. */
  undescribed: {postId: string} | undefined
}

/** The posts that are being written, each below the one that it answers. */
export function ComposerThread({at, isReply, editable, undescribed}: Props) {
  const {currentAccount} = useSession()
  const {data: author} = useProfileQuery({did: currentAccount?.did})
  const active = useWritten(at, ({state}) => state.activePostIndex)
  const ids = useWritten(at, ({state}) => state.thread.posts.map(({id}) => id).join(' '))
  return (
    <View>
      {ids?.split(' ').map((postId, index, {length}) => (
        <ComposerPost
          key={postId}
          at={at}
          postId={postId}
          author={author}
          isReply={isReply}
          isFirst={index === 0}
          isLast={index === length - 1}
          isActive={index === active}
          editable={editable}
          undescribed={undescribed}
        />
      ))}
    </View>
  )
}
