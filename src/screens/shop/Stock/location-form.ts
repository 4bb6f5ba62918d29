import type {InventoryLocation, LocationChanges} from '@/lib/shop/api/inventory'

const TEXTS = ['address', 'city', 'state', 'country', 'postalCode'] as const
type Texts = Record<'name' | (typeof TEXTS)[number], string>

interface LocationDraft extends Texts {
  isDefault: boolean
}

export const draftOf = (location: Partial<InventoryLocation> = {}): LocationDraft => ({
  name: location.name ?? '',
  address: location.address ?? '',
  city: location.city ?? '',
  state: location.state ?? '',
  country: location.country ?? '',
  postalCode: location.postalCode ?? '',
  isDefault: location.isDefault ?? false,
})

/** What is sent: the whole record, without the fields that say nothing. */
export function locationInput(draft: LocationDraft): Omit<InventoryLocation, 'id'> {
  const written = TEXTS.map(field => [field, draft[field].trim()]).filter(([, text]) => text)
  return {name: draft.name.trim(), ...Object.fromEntries(written), isDefault: draft.isDefault}
}

/** The same for a place that is there: what it said before, and says no longer, is emptied. */
export function locationChanges(draft: LocationDraft, saved: InventoryLocation): LocationChanges {
  const emptied = TEXTS.filter(field => saved[field] && !draft[field].trim())
  return {...locationInput(draft), ...Object.fromEntries(emptied.map(field => [field, null]))}
}
