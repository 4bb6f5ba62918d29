import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import type {BusinessQuestion} from '@/lib/business/draft/questions'
import type {ProjectKind} from '@/lib/business/kind'
import type {BusinessState} from '@/state/business/business'

/** What stands over the business tab while it is about something else than one business, else "". */
export function businessQuestion(
  translate: (words: MessageDescriptor) => string,
  {mode, editing, draft}: Pick<BusinessState, 'mode' | 'editing' | 'draft'>,
): string {
  switch (mode) {
    case 'create':
      return translate(questionWords(editing, draft.kind))
    case 'switch':
      return translate(msg`Which business?`)
    case 'work':
      return translate(msg`What can you do there?`)
    default:
      return ''
  }
}

/** The question that is open, as it stands above its answers. */
function questionWords(question: BusinessQuestion, kind: ProjectKind | null): MessageDescriptor {
  switch (question) {
    case 'what':
      return msg`What do you want to offer?`
    case 'type':
      if (kind === 'stay') return msg`What kind of place is it?`
      return kind === 'shop' ? msg`What do you sell?` : msg`What do you do?`
    case 'name':
      return msg`What is it called?`
    case 'town':
      return kind === 'shop' ? msg`Where do you sell from?` : msg`Where is it?`
    case 'offer':
      if (kind === 'stay') return msg`Which rooms do you have?`
      if (kind === 'services') return msg`What do you offer?`
      return kind === 'custom' ? msg`What can it do?` : msg`What is it about?`
    case 'rules':
      return msg`How do people book?`
    case 'photo':
      return msg`Show it`
    default:
      return msg`Ready?`
  }
}
