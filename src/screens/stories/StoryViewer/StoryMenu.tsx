import {useLingui} from '@lingui/react/macro'
import {Alert} from '@/components/Alert/Alert'
import type {DialogControl} from '@/components/Dialog'
import {Bubbles_Stroke2_Corner2_Rounded as Thread} from '@/components/icons/Bubbles'
import {PersonX_Stroke2_Corner0_Rounded_Large as PersonX} from '@/components/icons/PersonX'
import {Trash_Stroke2_Corner0_Rounded as Trash} from '@/components/icons/Trash'
import {Warning_Stroke2_Corner0_Rounded as Warning} from '@/components/icons/Warning'
import * as Menu from '@/components/Menu'
import {ReportDialog, useReportDialogControl} from '@/components/moderation/report/ReportDialog'
import * as Prompt from '@/components/Prompt'
import * as Toast from '@/components/Toast'
import {useTheme} from '@/components/theme'
import {unwrap} from '@/lib/api/mirvak/client'
import {reportStory, type StoryFault} from '@/lib/moderation/api/reports'
import type {StoryRecord} from '@/lib/stories/api/stories'
import {PostThreadDialog} from '@/screens/posts/PostThread/PostThreadDialog'
import {usePostQuery} from '@/state/posts/queries/query'
import {postUriOf} from '@/state/stories/faces'
import {useDeleteStoryMutation} from '@/state/stories/queries/changes'
import type {Hold} from './useHolds'

interface Props {
  control: DialogControl
  story: StoryRecord
  hold: Hold
  /** Leads to the author, who can be muted and blocked there. */
  onOpenAuthor: () => void
  onDeleted: () => void
}

/** What can be done with the story on show. */
export function StoryMenu(props: Props) {
  const uri = postUriOf(props.story)
  if (props.story.isOwn) return <OwnMenu {...props} />
  return uri ? <PostMenu {...props} uri={uri} /> : <ToldMenu {...props} />
}

function OwnMenu({control, story, onDeleted}: Props) {
  const {t} = useLingui()
  const {palette} = useTheme()
  const question = Prompt.usePromptControl()
  const {mutateAsync: remove} = useDeleteStoryMutation(story.authorDid)
  const confirm = async () => {
    try {
      await remove(story.id)
      onDeleted()
    } catch (error) {
      Toast.showError(error)
    }
  }
  return (
    <>
      <Menu.Root control={control}>
        <Menu.Outer showCancel>
          <Menu.Item label={t`Delete`} onPress={question.open}>
            <Menu.ItemIcon icon={Trash} fill={() => palette.negative_500} />
            <Menu.ItemText style={{color: palette.negative_500}}>{t`Delete`}</Menu.ItemText>
          </Menu.Item>
        </Menu.Outer>
      </Menu.Root>
      <Prompt.Basic
        control={question}
        title={t`Delete this story?`}
        description={t`Nobody will see it any more, and its replies will be gone, too.`}
        confirmButtonCta={t`Delete`}
        confirmButtonColor="negative"
        onConfirm={() => void confirm()}
      />
    </>
  )
}

function AuthorItem({onPress}: {onPress: () => void}) {
  const {t} = useLingui()
  const {palette} = useTheme()
  return (
    <Menu.Item label={t`Mute or block`} onPress={onPress}>
      <Menu.ItemIcon icon={PersonX} fill={() => palette.negative_500} />
      <Menu.ItemText style={{color: palette.negative_500}}>{t`Mute or block`}</Menu.ItemText>
    </Menu.Item>
  )
}

function PostMenu({control, uri, onOpenAuthor}: Props & {uri: string}) {
  const {t} = useLingui()
  const thread = Menu.useMenuControl()
  const report = useReportDialogControl()
  const {data: post} = usePostQuery(uri)
  return (
    <>
      <Menu.Root control={control}>
        <Menu.Outer showCancel>
          <Menu.Item label={t`See the post`} onPress={thread.open}>
            <Menu.ItemIcon icon={Thread} />
            <Menu.ItemText>{t`See the post`}</Menu.ItemText>
          </Menu.Item>
          <Menu.Item label={t`Report`} onPress={report.open} disabled={!post}>
            <Menu.ItemIcon icon={Warning} />
            <Menu.ItemText>{t`Report`}</Menu.ItemText>
          </Menu.Item>
          <AuthorItem onPress={onOpenAuthor} />
        </Menu.Outer>
      </Menu.Root>
      <PostThreadDialog control={thread} uri={uri} />
      <ReportDialog
        control={report}
        subject={post && {...post, $type: 'app.zudi.feed.defs#postView'}}
      />
    </>
  )
}

function ToldMenu({control, story, hold, onOpenAuthor}: Props) {
  const {t} = useLingui()
  const reasons = Menu.useMenuControl()
  const faults: [StoryFault, string][] = [
    ['spam', t`Spam`],
    ['nudity', t`Nudity`],
    ['harassment', t`Harassment`],
    ['violence', t`Violence`],
    ['other', t`Something else`],
  ]
  const tell = (title: string, message: string) => {
    const end = () => hold('alert', false)
    hold('alert', true)
    Alert.alert(title, message, [{text: t`OK`, onPress: end}], {cancelable: true, onDismiss: end})
  }
  const report = async (fault: StoryFault) => {
    try {
      unwrap(await reportStory(story.id, fault))
      tell(t`Thank you`, t`We will look at it.`)
    } catch {
      tell(t`The report could not be sent`, t`Please try again.`)
    }
  }
  return (
    <>
      <Menu.Root control={control}>
        <Menu.Outer showCancel>
          <Menu.Item label={t`Report`} onPress={reasons.open}>
            <Menu.ItemIcon icon={Warning} />
            <Menu.ItemText>{t`Report`}</Menu.ItemText>
          </Menu.Item>
          <AuthorItem onPress={onOpenAuthor} />
        </Menu.Outer>
      </Menu.Root>
      {/* A sheet, since the phone's own alerts have room for three answers. */}
      <Menu.Root control={reasons}>
        <Menu.Outer showCancel>
          <Menu.LabelText style={{marginBottom: 4}}>{t`What is wrong with it?`}</Menu.LabelText>
          {faults.map(([fault, name]) => (
            <Menu.Item key={fault} label={name} onPress={() => void report(fault)}>
              <Menu.ItemText>{name}</Menu.ItemText>
            </Menu.Item>
          ))}
        </Menu.Outer>
      </Menu.Root>
    </>
  )
}
