import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Bell2_Stroke2_Corner0_Rounded as Bell} from '@/components/icons/Bell2'
import {Bell2Off_Stroke2_Corner0_Rounded as BellOff} from '@/components/icons/Bell2Off'
import {ChainLink_Stroke2_Corner0_Rounded as ChainLink} from '@/components/icons/ChainLink'
import {Clipboard_Stroke2_Corner2_Rounded as Clipboard} from '@/components/icons/Clipboard'
import {EmojiSad_Stroke2_Corner0_Rounded as Sad} from '@/components/icons/EmojiSad'
import {EmojiSmile_Stroke2_Corner0_Rounded as Smile} from '@/components/icons/EmojiSmile'
import {Eye_Stroke2_Corner0_Rounded as Eye} from '@/components/icons/Eye'
import {EyeSlash_Stroke2_Corner0_Rounded as EyeSlash} from '@/components/icons/EyeSlash'
import {Flag_Stroke2_Corner0_Rounded as Flag} from '@/components/icons/Flag'
import {Globe_Stroke2_Corner0_Rounded as Globe} from '@/components/icons/Globe'
import {Group3_Stroke2_Corner0_Rounded as Group} from '@/components/icons/Group3'
import {Mute_Stroke2_Corner0_Rounded as Mute} from '@/components/icons/Mute'
import {Pin_Stroke2_Corner0_Rounded as Pin} from '@/components/icons/Pin'
import {SpeakerVolumeFull_Stroke2_Corner0_Rounded as Speaker} from '@/components/icons/SpeakerVolumeFull'
import {Translate} from '@/components/icons/Translate'
import {Trash_Stroke2_Corner0_Rounded as Trash} from '@/components/icons/Trash'
import type {IconComponent} from '@/components/icons/template'
import {useReading} from '@/components/kit/reading'
import * as Menu from '@/components/Menu'
import {useGlobalReportDialogControl} from '@/components/moderation/report/ReportDialog'
import {useOpenPostSettings} from '@/components/posts/interaction-settings/useOpenPostSettings'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {richTextToString} from '@/lib/links/rich-text'
import {toZudiAppUrl} from '@/lib/links/urls'
import {isolated} from '@/lib/strings/text'
import {copyText} from '@/platform/clipboard'
import type {PostMenuRecord} from '@/state/posts/island-bus'
import {usePinnedPostMutation} from '@/state/posts/queries/pinned-post'
import {useLanguagePrefs} from '@/state/preferences'
import {useSession} from '@/state/session'
import {CircleCard, useCircleLook} from './CircleCard'
import {usePostActions} from './usePostActions'
import {useTranslate} from './useTranslate'

/** Everything that can be done with a post beside its row of controls. */
export function PostMenuItems(menu: PostMenuRecord) {
  const {t} = useLingui()
  const {hasSession} = useSession()
  const {primaryLanguage} = useLanguagePrefs()
  const reading = useReading()
  const translate = useTranslate()
  const {mutate: pin} = usePinnedPostMutation()
  const actions = usePostActions(menu)
  const {post, richText} = menu
  const text = richTextToString(richText, true)
  const isPinned = !!post.viewer?.pinned

  const copy = async (what: string, said: string) => {
    await copyText(what)
    Toast.show(said)
  }
  const pinOrUnpin = () =>
    pin({postUri: post.uri, postCid: post.cid, action: isPinned ? 'unpin' : 'pin'})
  return (
    <Menu.Outer>
      <View style={[reading.row, a.justify_center, a.gap_sm, a.pb_md]}>
        <MenuCard
          icon={ChainLink}
          label={t`Link`}
          onPress={() => void copy(toZudiAppUrl(actions.href), t`Link copied`)}
        />
        {!!text && (
          <>
            <MenuCard
              icon={Clipboard}
              label={t`Copy`}
              onPress={() => void copy(text, t`Text copied`)}
            />
            <MenuCard
              icon={Translate}
              label={t`Translate`}
              onPress={() => void translate(text, primaryLanguage)}
            />
          </>
        )}
        {hasSession && actions.isOwn && (
          <MenuCard icon={Pin} label={isPinned ? t`Unpin` : t`Pin`} onPress={pinOrUnpin} />
        )}
      </View>
      {hasSession && <MemberItems menu={menu} actions={actions} />}
    </Menu.Outer>
  )
}

function MemberItems({
  menu,
  actions,
}: {
  menu: PostMenuRecord
  actions: ReturnType<typeof usePostActions>
}) {
  const {t} = useLingui()
  const {open: report} = useGlobalReportDialogControl()
  const settings = useOpenPostSettings(menu.post)
  const {isOwn, isThreadMuted, isAuthorMuted, isReplyHidden} = actions
  return (
    <>
      {actions.hasFeedback && !isOwn && (
        <>
          <Row icon={Smile} label={t`More like this`} onPress={actions.showMore} />
          <Row icon={Sad} label={t`Less like this`} onPress={actions.showLess} />
        </>
      )}
      <Row
        icon={isThreadMuted ? Bell : BellOff}
        label={isThreadMuted ? t`Unmute thread` : t`Mute thread`}
        onPress={() => void actions.toggleThreadMute()}
      />
      {actions.canHideReply && (
        <Row
          icon={isReplyHidden ? Eye : EyeSlash}
          label={isReplyHidden ? t`Show this reply again` : t`Hide this reply for everybody`}
          onPress={() => void actions.toggleReplyVisibility()}
        />
      )}
      {actions.quote && !isOwn && (
        <Row
          icon={actions.quote.isDetached ? Eye : EyeSlash}
          label={
            actions.quote.isDetached ? t`Show my post here again` : t`Take my post out of this`
          }
          onPress={() => void actions.toggleQuoteDetachment()}
        />
      )}
      {isOwn ? (
        <>
          <Row
            icon={Group}
            label={t`Who can reply and quote`}
            onPress={() => {
              settings.prepare()
              void settings.open()
            }}
          />
          {actions.site && (
            <SiteRow title={isolated(actions.site.title.trim())} actions={actions} />
          )}
          <Row
            icon={Trash}
            label={t`Delete post`}
            destructive
            onPress={() => void actions.askToDelete()}
          />
        </>
      ) : (
        <>
          <Row
            icon={isAuthorMuted ? Speaker : Mute}
            label={isAuthorMuted ? t`Unmute account` : t`Mute account`}
            onPress={() => void actions.toggleAuthorMute()}
          />
          <Row
            icon={Flag}
            label={t`Report post`}
            destructive
            onPress={() => report({subject: {...menu.post, $type: 'app.zudi.feed.defs#postView'}})}
          />
        </>
      )}
    </>
  )
}

/** The user's own site shows their posts, and can leave one out. */
function SiteRow({title, actions}: {title: string; actions: ReturnType<typeof usePostActions>}) {
  const {t} = useLingui()
  return (
    <Row
      icon={Globe}
      label={actions.isHiddenOnSite ? t`Show on ${title}` : t`Don’t show on ${title}`}
      onPress={() => void actions.toggleOnSite()}
    />
  )
}

interface CardProps {
  icon: IconComponent
  label: string
  /** Runs once the menu has closed. */
  onPress: () => void
}

function MenuCard({onPress, ...card}: CardProps) {
  const {control} = Menu.useMenuContext()
  return <CircleCard {...useCircleLook()} {...card} onPress={() => control.close(onPress)} />
}

interface RowProps {
  icon: IconComponent
  label: string
  destructive?: boolean
  onPress: () => void
}

function Row({icon, label, destructive = false, onPress}: RowProps) {
  const {negative_500: red} = useTheme().palette
  return (
    <Menu.Item label={label} onPress={onPress}>
      <Menu.ItemIcon icon={icon} fill={destructive ? () => red : undefined} />
      <Menu.ItemText style={destructive && {color: red}}>{label}</Menu.ItemText>
    </Menu.Item>
  )
}
