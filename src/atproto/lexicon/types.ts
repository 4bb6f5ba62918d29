import type {ActorTypes} from './actor'
import type {ChatTypes} from './chat'
import type {DraftTypes} from './draft'
import type {EmbedTypes} from './embed'
import type {FeedTypes} from './feed'
import type {GraphTypes} from './graph'
import type {LabelTypes} from './label'
import type {LabelerTypes} from './labeler'
import type {NotificationTypes} from './notification'
import type {RepoTypes} from './repo'
import type {RichTextTypes} from './richtext'
import type {UnspeccedTypes} from './unspecced'

/** What each `$type` stands for. */
interface Types
  extends ActorTypes,
    ChatTypes,
    DraftTypes,
    EmbedTypes,
    FeedTypes,
    GraphTypes,
    LabelTypes,
    LabelerTypes,
    NotificationTypes,
    RepoTypes,
    RichTextTypes,
    UnspeccedTypes {}

export type TypeName = keyof Types

/** A value whose `$type` is known to be there. */
export type OfType<Name extends TypeName> = Types[Name] & {$type: Name}

/** Whether `$type` names this kind. The other fields are not looked at: see `validate`. */
export function isType<Name extends TypeName>(value: unknown, type: Name): value is OfType<Name> {
  return typeof value === 'object' && value !== null && '$type' in value && value.$type === type
}

/** The same test as a function of its own: `posts.filter(typeTest('app.zudi.feed.defs#postView'))`. */
export function typeTest<Name extends TypeName>(type: Name) {
  return (value: unknown): value is OfType<Name> => isType(value, type)
}
