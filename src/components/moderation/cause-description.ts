import {useLingui} from '@lingui/react/macro'
import type {Label} from '@/atproto/lexicon/label'
import type {ModerationCause} from '@/atproto/moderation/types'
import {CircleBanSign_Stroke2_Corner0_Rounded as CircleBanSign} from '@/components/icons/CircleBanSign'
import {EyeSlash_Stroke2_Corner0_Rounded as EyeSlash} from '@/components/icons/EyeSlash'
import {Filter_Stroke2_Corner0_Rounded as Filter} from '@/components/icons/Filter'
import {Mute_Stroke2_Corner0_Rounded as Mute} from '@/components/icons/Mute'
import type {IconComponent} from '@/components/icons/template'
import {Warning_Stroke2_Corner0_Rounded as Warning} from '@/components/icons/Warning'
import {getLabelingServiceTitle} from '@/lib/moderation/labels'
import {useLabelInfo} from '@/state/moderation/label-info'

/** A reason of the app's own: the thread's author took the reply out of sight. */
interface ReplyHiddenCause {
  type: 'reply-hidden'
  source: {type: 'user'; did: string}
  priority: 6
}

export type ShownCause = ModerationCause | ReplyHiddenCause

interface CauseDescription {
  icon: IconComponent
  /** A few words, for a pill or a cover. */
  name: string
  /** A sentence that says why. */
  description: string
  /** Who says so: a labeler or the author. */
  source?: string
  /** The labeler's account, when there is one to open. */
  sourceDid?: string
}

const noLabel: Label = {src: '', uri: '', val: '', cts: ''}

/** The texts that tell the reader why something is covered, marked or missing. */
export function useModerationCauseDescription(cause: ShownCause): CauseDescription {
  const {t} = useLingui()
  const label = cause.type === 'label' ? cause.label : noLabel
  const {strings, labeler} = useLabelInfo(label)
  const list = cause.source.type === 'list' ? cause.source.list.name : undefined

  switch (cause.type) {
    case 'label': {
      const {name, description} = strings
      const isOwnWord = label.uri === label.src || label.uri.startsWith(`at://${label.src}/`)
      if (isOwnWord) return {icon: Warning, name, description, source: t`the author`}
      const source = labeler ? getLabelingServiceTitle(labeler.creator) : label.src
      return {icon: Warning, name, description, source, sourceDid: label.src}
    }
    case 'blocking':
      return {
        icon: CircleBanSign,
        name: list ? t`Blocked by “${list}”` : t`You blocked this person`,
        description: list
          ? t`This person is on the list “${list}”, which you block. You can’t see each other’s posts.`
          : t`You have blocked this person. You can’t see each other’s posts.`,
      }
    case 'blocked-by':
      return {
        icon: CircleBanSign,
        name: t`This person has blocked you`,
        description: t`This person has blocked you. You can’t see each other’s posts.`,
      }
    case 'block-other':
      return {
        icon: CircleBanSign,
        name: t`Blocked by one of them`,
        description: t`One of the two authors has blocked the other, so this is not shown.`,
      }
    case 'muted':
      return {
        icon: Mute,
        name: list ? t`Muted by “${list}”` : t`You muted this person`,
        description: list
          ? t`This person is on the list “${list}”, which you mute.`
          : t`You have muted this person. They don’t know.`,
      }
    case 'mute-word':
      return {
        icon: Filter,
        name: t`Muted word`,
        description: t`This contains a word or a tag that you have muted.`,
      }
    case 'hidden':
      return {
        icon: EyeSlash,
        name: t`You hid this post`,
        description: t`You have hidden this post.`,
      }
    case 'reply-hidden':
      return {
        icon: EyeSlash,
        name: t`Reply hidden by you`,
        description: t`You have hidden this reply in your thread. Others see it only if they ask for it.`,
      }
  }
}
