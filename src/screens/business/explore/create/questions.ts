import {useLingui} from '@lingui/react/macro'
import type {BusinessQuestion} from '@/lib/business/draft/questions'
import type {ProjectKind} from '@/lib/business/kind'

/** The question that is open, as it stands above its answers. */
export function useQuestionWords(): (
  question: BusinessQuestion,
  kind: ProjectKind | null,
) => string {
  const {t} = useLingui()
  return (question, kind) => {
    switch (question) {
      case 'what':
        return t`What do you want to offer?`
      case 'type':
        if (kind === 'stay') return t`What kind of place is it?`
        return kind === 'shop' ? t`What do you sell?` : t`What do you do?`
      case 'name':
        return t`What is it called?`
      case 'town':
        return kind === 'shop' ? t`Where do you sell from?` : t`Where is it?`
      case 'offer':
        if (kind === 'stay') return t`Which rooms do you have?`
        if (kind === 'services') return t`What do you offer?`
        return kind === 'custom' ? t`What can it do?` : t`What is it about?`
      case 'rules':
        return t`How do people book?`
      case 'photo':
        return t`Show it`
      default:
        return t`Ready?`
    }
  }
}
