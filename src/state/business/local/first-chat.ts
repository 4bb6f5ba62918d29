import {i18n} from '@lingui/core'
import {msg, plural} from '@lingui/core/macro'
import {addMessage, conversationTitle, createConversation} from '@/lib/assistant/api/conversations'
import {addConversationToProject} from '@/lib/business/api/projects'
import {logger} from '@/logger'

/** What a new project received when it was made. */
export interface Born {
  /** The key of the playbook that was applied. */
  playbook: string | null
  playbookTitle?: string
  services?: number
  products?: number
  /** It has opening hours. */
  hours?: boolean
  /** Its first conversation with the assistant. */
  chat?: {id: string; title: string} | null
}

/** How the assistant greets the owner of a new project. */
export function projectFirstWords(title: string, born: Born): string {
  const {playbook, playbookTitle, services = 0, products = 0, hours = false} = born
  if (!playbook) return i18n._(msg`“${title}” is ready. What do you want to do first?`)
  const what = playbookTitle || title
  const things = services
    ? i18n._(msg`${plural(services, {one: '# service', other: '# services'})}`)
    : products && i18n._(msg`${plural(products, {one: '# product', other: '# products'})}`)
  const open = hours && i18n._(msg`opening hours`)
  const parts = things && open ? i18n._(msg`${things} and ${open}`) : things || open
  return parts
    ? i18n._(msg`“${what}” is set up, with ${parts}. What do you want to do next?`)
    : i18n._(msg`“${what}” is set up. What do you want to do next?`)
}

/** Opens the project's first conversation with the assistant. Nothing when that does not go through. */
export async function startProjectChat(projectId: string, title: string, born: Born) {
  try {
    const id = await createConversation(title)
    if (!id) return null
    await addMessage(id, {role: 'assistant', content: projectFirstWords(title, born)})
    await addConversationToProject(projectId, id)
    return {id, title: conversationTitle(title)}
  } catch (error) {
    logger.warn('The first chat of a new project could not be made', {safeMessage: String(error)})
    return null
  }
}
