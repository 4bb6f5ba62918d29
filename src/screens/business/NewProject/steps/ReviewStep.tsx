import {useLingui} from '@lingui/react/macro'
import {useNamed} from '@/components/kit/named'
import {useReading} from '@/components/kit/reading'
import {SheetGroup, SheetRow} from '@/components/MirvakSheet'
import {type ProjectDraft, stepsFor, type WizardStep} from '@/lib/business/draft/draft'
import {writePrice} from '@/lib/currency/currency'
import {usePlaybooksQuery} from '@/state/business/queries/playbooks'
import {Ask} from '../Ask'
import {PreviewCard} from '../pieces/PreviewCard'
import {useClockWords} from '../useClockWords'
import {useDoingWords, useKindWords, usePlaceKindWords} from '../words'

interface Props {
  draft: ProjectDraft
  onStep: (step: WizardStep) => void
}

/** All answers at a glance, each a way back to its question. */
export function ReviewStep({draft, onStep}: Props) {
  const {t} = useLingui()
  const answers = useAnswers(draft)
  const {name, kind, placeKind, place, cover} = draft
  return (
    <Ask question={t`Ready?`} note={t`This is how people will see it. Tap an answer to change it.`}>
      <PreviewCard name={name} kind={kind} placeKind={placeKind} cover={cover} city={place?.city} />
      <SheetGroup>
        {stepsFor(kind).flatMap(step => {
          const [label, value] = answers[step] ?? []
          if (!label) return []
          return (
            <SheetRow
              key={step}
              testID={`wizardReview-${step}`}
              label={label}
              note={value || t`Nothing yet`}
              hint={t`Goes back to this question`}
              onPress={() => onStep(step)}
            />
          )
        })}
      </SheetGroup>
    </Ask>
  )
}

function useAnswers(draft: ProjectDraft): {
  [Step in WizardStep]?: [label: string, value?: string | false]
} {
  const {t} = useLingui()
  const named = useNamed()
  const {inLine, listed} = useReading()
  const kinds = useKindWords()
  const places = usePlaceKindWords()
  const doings = useDoingWords()
  const clock = useClockWords()
  const playbooks = usePlaybooksQuery(undefined, draft.kind !== 'stay')
  const type = playbooks.data?.find(({key}) => key === draft.playbook)
  const {kind, placeKind, place, rooms, offers, checkIn, checkOut} = draft
  const currency = draft.priceCurrency
  const priced = (title: string, take: number) => named(title, writePrice(take, currency))
  const confirmed = draft.instant ? t`Confirmed automatically` : t`You confirm each booking`
  const times = kind === 'stay' && t`From ${clock(checkIn)} until ${clock(checkOut)}`
  return {
    kind: [t`What it is`, kind ? kinds[kind].title : undefined],
    type:
      kind === 'stay'
        ? [t`Kind of place`, placeKind ? places[placeKind] : undefined]
        : [
            kind === 'shop' ? t`What you sell` : t`What you do`,
            // The usual shop is called a shop, too.
            kind && type?.title === kinds[kind].title ? type.tagline : type?.title,
          ],
    name: [t`Name`, draft.name.trim()],
    place: [
      t`Place`,
      [place?.city, place?.address].some(Boolean) && inLine(place?.city, place?.address),
    ],
    rooms: [
      t`Kinds of room`,
      rooms
        .map(room =>
          priced(room.rooms > 1 ? `${room.rooms} × ${room.title}` : room.title, room.take),
        )
        .join('\n'),
    ],
    offer: [
      t`What you offer`,
      offers
        .filter(({on}) => on)
        .map(({title, take}) => priced(title, take))
        .join('\n'),
    ],
    rules: [t`Bookings`, inLine(confirmed, times)],
    about: [t`About`, draft.about.trim()],
    does: [t`What it can do`, listed(draft.does.map(doing => doings[doing].title))],
    photo: [t`Photo`, draft.cover ? t({message: 'Added', context: 'A photo'}) : undefined],
  }
}
