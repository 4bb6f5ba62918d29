import {useLingui} from '@lingui/react/macro'
import type {Tone} from '@/components/studio-kit/tones'
import {readServiceArchetype} from '@/lib/bookings/api/archetype'
import type {Service, ServiceStatus} from '@/lib/bookings/api/services/record'
import {formatDuration} from '@/lib/bookings/durations'
import {findByWords} from '@/lib/strings/find'

/** The first whose words stand anywhere in a title tells what the service is about. */
const EMOJI: [emoji: string, ...words: string[]][] = [
  ['✂\uFE0F', 'haircut', 'cut', 'coupe', 'قص'],
  ['🧔', 'beard', 'barbe', 'لحية'],
  ['🪒', 'shave', 'rasage', 'حلاقة'],
  ['🎨', 'color', 'coloring', 'couleur', 'صبغ'],
  ['💨', 'blowout', 'blow', 'brush'],
  ['💁', 'styling', 'style', 'coiffure'],
  ['✨', 'highlight', 'mèche', 'ميش'],
  ['💅', 'manicure', 'ongles', 'manucure'],
  ['🦶', 'pedicure'],
  ['💆', 'massage', 'تدليك'],
  ['🧖', 'facial', 'soin', 'وجه'],
  ['🐝', 'wax', 'cire', 'شمع'],
  ['🧒', 'kids', 'child', 'enfant'],
]

/** Stands for a service without a photo. */
export function emojiFor(title: string | null | undefined): string {
  const text = (title ?? '').toLowerCase()
  return EMOJI.find(([, ...words]) => words.some(word => text.includes(word)))?.[0] ?? '💇'
}

export function useServiceStatusLabels(): Record<ServiceStatus, string> {
  const {t} = useLingui()
  return {active: t`Active`, draft: t`Draft`, archived: t`Archived`}
}

export function useFormatDuration() {
  const {i18n} = useLingui()
  return (minutes: number) => formatDuration(minutes, i18n)
}

interface Badge {
  key: 'approval' | 'quotes'
  label: string
  tone: Tone
}

/** What a list tells of how a service is booked. */
export function useServiceShape(service: Service) {
  const {t} = useLingui()
  const {confirmationMode, quotesEnabled, bookingUnit} = readServiceArchetype(service)
  const badges: Badge[] = []
  if (confirmationMode === 'manual') {
    badges.push({key: 'approval', label: t`You confirm`, tone: 'warning'})
  }
  if (quotesEnabled) badges.push({key: 'quotes', label: t`Quotes possible`, tone: 'accent'})
  const units = {
    slot: undefined,
    day: t({message: 'a day', context: 'Stands after a price: "MAD 200 a day"'}),
    night: t({message: 'a night', context: 'Stands after a price: "MAD 200 a night"'}),
  }
  return {
    badges,
    unitLabel: units[bookingUnit],
    quoteOnly: quotesEnabled && !(Number(service.price) > 0),
  }
}

export type StatusFilter = 'all' | ServiceStatus

export const inStatus = (services: readonly Service[], filter: StatusFilter) =>
  services.filter(({status}) => filter === 'all' || status === filter)

/** Those that hold every word; what is archived comes last. */
export function findServices(
  services: readonly Service[],
  filter: StatusFilter,
  query: string,
): Service[] {
  const isArchived = ({status}: Service) => Number(status === 'archived')
  return findByWords(
    inStatus(services, filter),
    query,
    ({title, description = ''}) => `${title} ${description}`,
  ).sort((a, b) => isArchived(a) - isArchived(b))
}
