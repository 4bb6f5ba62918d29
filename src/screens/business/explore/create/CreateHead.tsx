import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {type BusinessQuestion, stepOf} from '@/lib/business/draft/questions'
import type {ProjectKind} from '@/lib/business/kind'
import type {BusinessState} from '@/state/business/business'
import {openQuestion} from '@/state/business/make/one-line'
import {type BusinessModel, BusinessSentence, type Part} from '../BusinessSentence'
import {useWhatWord} from '../words'

/** How much of a business its sentence tells. */
const SHAPES: Record<ProjectKind, BusinessModel['shape']> = {
  stay: 'beginWith',
  services: 'beginWith',
  shop: 'beginIn',
  food: 'beginIn',
  custom: 'beginIn',
  page: 'beginNamed',
}

type Props = Pick<BusinessState, 'draft' | 'editing' | 'pendingRooms'>

/** The new business as one sentence. A tap on a word opens its question. */
export function CreateHead({draft, editing, pendingRooms}: Props) {
  const {t} = useLingui()
  const whatWord = useWhatWord()
  const {kind, name, place, rooms, offers} = draft
  const part = (question: BusinessQuestion, known: string | undefined, ask: string): Part => ({
    label: known || ask,
    missing: !known,
    editing: editing === question,
    onPress: () => openQuestion(question),
  })

  const roomCount = rooms.reduce((sum, line) => sum + line.rooms, 0) || pendingRooms
  const offered = offers.filter(({on}) => on).length
  const offer =
    kind === 'stay'
      ? !!roomCount && t`${plural(roomCount, {one: '# room', other: '# rooms'})}`
      : !!offered && t`${plural(offered, {one: '# service', other: '# services'})}`
  const parts: Record<string, Part> = {
    what: part('what', kind ? whatWord(draft) : undefined, t`a business`),
    name: part('name', name.trim(), t`which name?`),
    town: part('town', place?.city.trim(), t`which town?`),
    offer: part(
      'offer',
      offer || undefined,
      kind === 'stay' ? t`which rooms?` : t`which services?`,
    ),
  }
  // The kind's own word leads on to what exactly it is.
  if (editing === 'type' && stepOf('type', kind) === 'type') parts.what!.editing = true
  const shape = kind ? SHAPES[kind] : 'begin'
  const told = {begin: 1, beginNamed: 2, beginIn: 3}[shape as 'begin'] ?? 4
  return (
    <BusinessSentence
      hint={t`Its words can be changed`}
      model={{shape, parts: Object.fromEntries(Object.entries(parts).slice(0, told))}}
    />
  )
}
