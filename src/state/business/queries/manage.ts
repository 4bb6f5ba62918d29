import {getMirvakApiClient} from '@/lib/api/mirvak/client'
import {createKeyed} from '@/lib/api/mirvak/request'
import {
  addRoomType,
  type BookingPolicy,
  changeRoomType,
  getBookingPolicy,
  getRoomTypes,
  makeProjectStore,
  type ProjectChanges,
  type ProjectStoreChanges,
  type RoomTypeInput,
  removeRoomType,
  saveBookingPolicy,
  saveProject,
  saveProjectStore,
  toggleCapabilities,
} from '@/lib/business/api/projects'
import {plainTitle} from '@/lib/shop/listings/plain-title'
import {opensShop} from '@/state/age/dob-gate'
import {keepIntent} from '@/state/kept-intents'
import {STALE} from '@/state/queries'
import {useCommerceQuery, useSettlingMutation} from '@/state/trade/queries/hooks'
import {useNewSince, useSureCreation} from '@/state/trade/queries/sure'
import {RQKEY_BOOKING_POLICY, RQKEY_ROOM_TYPES, touchedBy} from './keys'

const ofProject = (projectId: string, enabled: boolean) => ({
  staleTime: STALE.SECONDS.FIFTEEN,
  enabled: enabled && projectId !== '',
  isOwn: true,
})

/** The kinds of room of a stay. */
export const useRoomTypes = (projectId = '', enabled = true) =>
  useCommerceQuery(
    RQKEY_ROOM_TYPES(projectId),
    () => getRoomTypes(projectId),
    ofProject(projectId, enabled),
  )

export const useBookingPolicy = (projectId = '', enabled = true) =>
  useCommerceQuery(
    RQKEY_BOOKING_POLICY(projectId),
    () => getBookingPolicy(projectId),
    ofProject(projectId, enabled),
  )

const useChange = <Input = void, Data = unknown>(
  projectId: string,
  change: (input: Input) => Promise<Data>,
) => useSettlingMutation(change, () => touchedBy(projectId))

export const useSaveProject = (projectId: string) =>
  useChange(projectId, (changes: ProjectChanges) => saveProject(projectId, changes))

interface Switch {
  capability: string
  on: boolean
  /** It needs a store, and the project has none. */
  makeStore?: boolean
}

export const useToggleCapability = (projectId: string) =>
  useChange(projectId, async ({capability, on, makeStore}: Switch) => {
    if (on && makeStore) await opensShop(getMirvakApiClient(), () => makeProjectStore(projectId))
    return toggleCapabilities(projectId, on ? {enable: [capability]} : {disable: [capability]})
  })

export const useSaveProjectStore = (projectId: string) =>
  useChange(projectId, (changes: ProjectStoreChanges) => saveProjectStore(projectId, changes))

/**
 * For a business that opens its shop later; the app's own road is `state/business/make/`, which does it in
 * one go.
 */
export const useMakeProjectStore = (projectId: string) =>
  useChange(projectId, (name?: string) =>
    opensShop(getMirvakApiClient(), () => makeProjectStore(projectId, name)),
  )

const addRoom = createKeyed(
  ({projectId, ...input}: RoomTypeInput & {projectId: string; requestKey?: string}) =>
    addRoomType(projectId, input),
  keepIntent('room type'),
)

/** For the form of one kind of room. Without `serviceId` it is a new one. */
export function useSaveRoomType(projectId: string) {
  const isNew = useNewSince(useRoomTypes(projectId).data?.map(({serviceId: id}) => ({id})))
  const {mutateAsync: change} = useChange(
    projectId,
    ({serviceId, input}: {serviceId: string; input: RoomTypeInput}) =>
      changeRoomType(projectId, serviceId, input),
  )
  const {mutateAsync: add} = useSureCreation(
    'new room type',
    useChange(projectId, addRoom),
    addRoom.looks(async ({title}, sentAt?: number) =>
      (await getRoomTypes(projectId)).find(
        room => plainTitle(room.title) === title && isNew({id: room.serviceId}, sentAt),
      ),
    ),
    ({serviceId}, {projectId: _, ...input}) => change({serviceId, input}),
    touchedBy(projectId),
  )
  return {
    mutateAsync: ({serviceId, input}: {serviceId?: string; input: RoomTypeInput}) =>
      serviceId ? change({serviceId, input}) : add({projectId, ...input}),
  }
}

export const useRemoveRoomType = (projectId: string) =>
  useChange(projectId, (serviceId: string) => removeRoomType(projectId, serviceId))

export const useSaveBookingPolicy = (projectId: string) =>
  useChange(projectId, (input: Partial<BookingPolicy>) => saveBookingPolicy(projectId, input))
