import type {Threadgate, ThreadgateRule, ThreadgateView} from '@/atproto/lexicon/feed'
import {validate} from '@/atproto/lexicon/validate'

/** Who may reply, as people choose it. */
export type ThreadgateAllowUISetting =
  | {type: 'everybody'}
  | {type: 'nobody'}
  | {type: 'mention'}
  | {type: 'following'}
  | {type: 'followers'}
  | {type: 'list'; list: string}

/** A gate hides as many replies as it can. */
export class MaxHiddenRepliesError extends Error {
  override name = 'MaxHiddenRepliesError'
}

/** These settings can't be written, or not by this account. */
export class InvalidInteractionSettingsError extends Error {
  override name = 'InvalidInteractionSettingsError'
}

/** The gate as its author wrote it, if it can be read. */
export function readThreadgate(value: unknown): Threadgate | undefined {
  const result = validate('app.zudi.feed.threadgate', value)
  return result.success ? result.value : undefined
}

export function threadgateRecordToAllowUISetting(
  record: Pick<Threadgate, 'allow'> | null | undefined,
): ThreadgateAllowUISetting[] {
  if (!record?.allow) return [{type: 'everybody'}]
  if (!record.allow.length) return [{type: 'nobody'}]
  return threadgateToUISettings(record.allow)
}

/** The rules alone, which can't tell "nobody" from "everybody". */
export const threadgateToUISettings = (
  allow: readonly ThreadgateRule[] = [],
): ThreadgateAllowUISetting[] => allow.flatMap(rule => settingOf(rule) ?? [])

/** Nothing for a rule that this version does not know. */
function settingOf(rule: ThreadgateRule): ThreadgateAllowUISetting | undefined {
  switch (rule.$type) {
    case 'app.zudi.feed.threadgate#mentionRule':
      return {type: 'mention'}
    case 'app.zudi.feed.threadgate#followingRule':
      return {type: 'following'}
    case 'app.zudi.feed.threadgate#followerRule':
      return {type: 'followers'}
    case 'app.zudi.feed.threadgate#listRule':
      return {type: 'list', list: rule.list}
  }
}

export const threadgateViewToAllowUISetting = (view: ThreadgateView | undefined) =>
  threadgateRecordToAllowUISetting(readThreadgate(view?.record))

export function threadgateAllowUISettingToAllowRecordValue(
  settings: readonly ThreadgateAllowUISetting[],
): ThreadgateRule[] | undefined {
  if (settings.some(({type}) => type === 'everybody')) return
  if (settings.some(({type}) => type === 'nobody')) return []
  return settings.flatMap(setting => ruleOf(setting) ?? [])
}

function ruleOf(setting: ThreadgateAllowUISetting): ThreadgateRule | undefined {
  switch (setting.type) {
    case 'mention':
      return {$type: 'app.zudi.feed.threadgate#mentionRule'}
    case 'following':
      return {$type: 'app.zudi.feed.threadgate#followingRule'}
    case 'followers':
      return {$type: 'app.zudi.feed.threadgate#followerRule'}
    case 'list':
      return {$type: 'app.zudi.feed.threadgate#listRule', list: setting.list}
  }
}

export function createThreadgateRecord({
  post,
  allow,
  hiddenReplies = [],
}: Partial<Pick<Threadgate, 'post' | 'allow' | 'hiddenReplies'>>): Threadgate {
  if (!post) throw new Error('Cannot create a threadgate record without a post URI')
  return {
    $type: 'app.zudi.feed.threadgate',
    post,
    createdAt: new Date().toISOString(),
    ...(allow && {allow}),
    hiddenReplies,
  }
}

/** The rules and hidden replies of both, each once. */
export function mergeThreadgateRecords(
  record: Threadgate,
  addition: Partial<Threadgate>,
): Threadgate {
  const rules = new Map<string, ThreadgateRule>()
  for (const rule of [...(record.allow ?? []), ...(addition.allow ?? [])]) {
    const key = `${rule.$type} ${'list' in rule ? rule.list : ''}`
    if (!rules.has(key)) rules.set(key, rule)
  }
  const hidden = new Set([...(record.hiddenReplies ?? []), ...(addition.hiddenReplies ?? [])])
  return createThreadgateRecord({
    post: record.post,
    allow: record.allow || addition.allow ? [...rules.values()] : undefined,
    hiddenReplies: [...hidden],
  })
}
