import {latinDigits} from '@/lib/numbers/read'
import {
  APPLICATION_FIELDS,
  type ApplicationField,
  type DriverApplication,
  type RideProvider,
} from '@/lib/rides/api/ride'

export const VEHICLES = ['car', 'taxi', 'motorbike', 'bicycle'] as const
export type Vehicle = (typeof VEHICLES)[number]

/** These have a plate, and need a licence. */
const isMotorised = (vehicle: string) => vehicle !== 'bicycle'

/** What somebody who wants to drive or deliver tells of themselves. */
export type Answers = Record<ApplicationField, string>

export const NO_ANSWERS: Answers = {
  name: '',
  phone: '',
  city: '',
  vehicle: '',
  plate: '',
  licence: '',
}

/** The questions for who has this vehicle, in their order. */
export const questionsOf = ({vehicle}: Answers): ApplicationField[] =>
  APPLICATION_FIELDS.filter(
    field => (field !== 'plate' && field !== 'licence') || isMotorised(vehicle),
  )

/** Shorter than this is no answer. */
const LEAST: Record<ApplicationField, number> = {
  name: 2,
  phone: 6,
  city: 2,
  vehicle: 1,
  plate: 3,
  licence: 4,
}

export const isAnswered = (answers: Answers, field: ApplicationField) => {
  const said = answers[field].trim()
  const counted = field === 'phone' ? latinDigits(said).replace(/\D/g, '') : said
  return counted.length >= LEAST[field]
}

/** The first question that is not answered well yet. */
export const firstOpen = (answers: Answers): ApplicationField | undefined =>
  questionsOf(answers).find(field => !isAnswered(answers, field))

/** What was told before, to be put right. Who delivers by bicycle may have another vehicle by now. */
export const answersOf = (provider: RideProvider): Answers => ({
  name: provider.name,
  phone: provider.phone ?? '',
  city: provider.city ?? '',
  vehicle: provider.kind === 'courier' ? '' : (provider.vehicle ?? ''),
  plate: provider.plate ?? '',
  licence: provider.licence_no ?? '',
})

export function applicationOf(answers: Answers): DriverApplication {
  const told = APPLICATION_FIELDS.flatMap(field => {
    const said = answers[field].trim()
    return said ? [[field, said] as const] : []
  })
  return {name: answers.name.trim(), ...Object.fromEntries(told)}
}
