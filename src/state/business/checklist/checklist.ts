/*
 * Works out what a business still needs from its project, store, rooms and payment state. The
 * project's kind comes first: it decides which of the other queries are wanted and which items
 * apply. Data that has not arrived never shows up as something missing.
 */
import {useLingui} from '@lingui/react/macro'
import {isPaidFor, kindOfProject} from '@/lib/business/kind'
import {useRoomTypes} from '@/state/business/queries/manage'
import {useProjectQuery, useProjectStoreQuery} from '@/state/business/queries/projects'
import type {PlusRoute} from '@/state/shell/plus-sheet/plus-store'
import {usePaid} from './paid'

/** One thing that a business should have before people find it. */
export interface ChecklistItem {
  key: 'rooms' | 'place' | 'cover' | 'paid'
  label: string
  why: string
  /**
   * Also true while the answer is unknown, so it is no proof that the thing is there.
   */
  done: boolean
  /** The page of the plus sheet on which it is done. */
  route: PlusRoute
}

/** What a business should have, in the order in which it matters. What is still unknown is not asked for. */
export function useProjectChecklist(projectId: string): {items: ChecklistItem[]} {
  const {t} = useLingui()
  const {data: project} = useProjectQuery(projectId)
  const kind = project && kindOfProject(project, project.store !== null)
  const rooms = useRoomTypes(projectId, kind === 'stay')
  // Decides both whether the store is fetched and whether its town is asked for, so the two can't
  // drift apart.
  const hasPlace = kind === 'stay' || kind === 'services' || kind === 'food'
  const {data: store} = useProjectStoreQuery(projectId, {enabled: hasPlace})
  const isPaid = usePaid()
  // This return has to stay below the hooks, which must run in the same order on every render.
  if (!project) return {items: []}

  const page: PlusRoute = {name: 'project', id: projectId, title: project.title}
  // Each item is paired with whether this kind of project calls for it. Rooms that are not loaded
  // count as done, an empty list does not; likewise `isPaid` has to be exactly false before
  // payment is open.
  const items: [isAsked: boolean, ChecklistItem][] = [
    [
      kind === 'stay',
      {
        key: 'rooms',
        label: t`Add your rooms`,
        why: t`Guests can’t book anything yet`,
        done: !rooms.data || rooms.data.length > 0,
        route: {name: 'project-room', id: projectId},
      },
    ],
    [
      hasPlace,
      {
        key: 'place',
        label: t`Say where it is`,
        why: t`People look for it by its town`,
        done: !store || !!store.city?.trim(),
        route: {name: 'shop', id: projectId},
      },
    ],
    [
      true,
      {
        key: 'cover',
        label: t`Add a photo`,
        why: t`It is the first thing people see`,
        done: !!project.thumbnailUrl,
        route: page,
      },
    ],
    [
      !!kind && isPaidFor(kind, project),
      {
        key: 'paid',
        label: t`Choose how you are paid`,
        why: t`Say where you live, and where the money from cards goes`,
        done: isPaid !== false,
        route: page,
      },
    ],
  ]
  // Drops what is not asked for, and keeps what is done with its mark.
  return {items: items.flatMap(([isAsked, item]) => (isAsked ? item : []))}
}
