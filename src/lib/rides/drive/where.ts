import {createOnce} from '@/base/once'
import {getMirvakApiClient} from '@/lib/api/mirvak/client'
import type {Point} from '@/lib/places/geocode'
import {locate, quietPoint} from '@/lib/places/here'
import {getLastPosition, getLocationPermission, getPosition} from '@/platform/location'

/**
 * Where somebody is who wants to work; nothing where the phone may not or can't tell. It takes its time, and fails when
 * others have the phone by then: they would go online.
 */
export async function whereAmI(): Promise<Point | undefined> {
  const checkAccount = getMirvakApiClient().staysAccount()
  const found = await locate()
  checkAccount()
  return found.status === 'done' ? found.point : undefined
}

/** A car is somewhere else by then. */
const YOUNG_MS = 20_000

/** The phone remembers what it measures, so the next who asks for its last position gets this. */
const measure = createOnce(async () => {
  if ((await getLocationPermission()) !== 'granted') return
  if (!(await getLastPosition(YOUNG_MS))) await getPosition()
})

/** Where somebody on the road is by now. It answers at once, and has the phone measure for the next time. */
export function pointOnTheRoad(): Promise<Point | undefined> {
  void measure().catch(() => {})
  return quietPoint()
}
