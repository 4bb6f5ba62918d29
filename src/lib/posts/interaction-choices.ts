import type {ThreadgateAllowUISetting as Setting} from '@/lib/posts/who-may-reply'

export type Audience = 'everybody' | 'nobody' | 'groups'

const isGroup = ({type}: Setting) => type !== 'everybody' && type !== 'nobody'
const isSame = (one: Setting, other: Setting) =>
  one.type === 'list' && other.type === 'list' ? one.list === other.list : one.type === other.type

/** Somebody may always reply where not nobody was chosen. */
const orMentioned = (settings: Setting[]): Setting[] =>
  settings.length ? settings : [{type: 'mention'}]

export function audienceOf(settings: readonly Setting[]): Audience {
  if (settings.some(({type}) => type === 'everybody')) return 'everybody'
  return settings.some(({type}) => type === 'nobody') ? 'nobody' : 'groups'
}

export const withAudience = (settings: readonly Setting[], audience: Audience): Setting[] =>
  audience === 'groups' ? orMentioned(settings.filter(isGroup)) : [{type: audience}]

export const isAllowed = (settings: readonly Setting[], group: Setting) =>
  settings.some(setting => isSame(setting, group))

/** In whatever order they were chosen. */
export const isSameChoice = (one: readonly Setting[], other: readonly Setting[]) =>
  one.length === other.length && one.every(setting => isAllowed(other, setting))

export function withGroupToggled(settings: readonly Setting[], group: Setting): Setting[] {
  const others = settings.filter(setting => isGroup(setting) && !isSame(setting, group))
  return orMentioned(isAllowed(settings, group) ? others : [...others, group])
}
