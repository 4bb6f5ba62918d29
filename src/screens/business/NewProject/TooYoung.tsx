import {useLingui} from '@lingui/react/macro'
import {useContext} from 'react'
import {KIND_PLAYBOOKS} from '@/lib/business/draft/draft'
import type {ProjectKind} from '@/lib/business/kind'
import {useMirvakIsAdult} from '@/state/age/adult-flag'
import {Ask} from './Ask'
import {BareQuestion} from './bare'

/** Whether the backend would refuse a business of that kind because of its owner's age. */
export function useIsTooYoung(kind: ProjectKind | null) {
  const isAdult = useMirvakIsAdult()
  return isAdult === false && kind !== null && KIND_PLAYBOOKS[kind].length > 0
}

/** In place of the questions that would lead to nothing. */
export function TooYoung() {
  const {t} = useLingui()
  const isBare = useContext(BareQuestion)
  const sentence = t`Selling is for people aged 18 and over.`
  // A heading has no full stop.
  const question = sentence.replace(/\.$/, '')
  return <Ask question={question} note={isBare ? sentence : undefined} footRoom={false} />
}
