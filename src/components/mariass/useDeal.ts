/*
 * Keeps the plan of the latest deal and tells whether its cards are still on their way. A plan is
 * made on mount and again when new steps include a deal. A timer then marks that very plan as
 * landed, so dealing is just a comparison of two objects.
 */
import {useEffect, useState} from 'react'
import {PACE} from '@/lib/mariass/table'
import type {TableDriver} from './driver'
import {type DealPlan, firstDeal} from './layout/deal'
import type {TableLayout} from './layout/layout'

/** The cards that are being dealt, and whether they are still on their way. */
export function useDeal({events, view}: Pick<TableDriver, 'events' | 'view'>, layout: TableLayout) {
  const [plan, setPlan] = useState<DealPlan | null>(() => firstDeal(events, view, layout))
  const [seenSeq, setSeenSeq] = useState(events.seq)
  const [landed, setLanded] = useState<DealPlan | null>(null)
  // Set during render, so the new plan is there before the new cards are painted. Storing seq
  // keeps this from running again for the same steps.
  if (events.seq !== seenSeq) {
    setSeenSeq(events.seq)
    if (events.list.some(({type}) => type === 'deal')) setPlan(firstDeal(events, view, layout))
  }
  useEffect(() => {
    if (!plan) return
    const lasts = plan.part === 1 ? PACE.dealFirst : PACE.dealSecond
    const timer = setTimeout(setLanded, lasts, plan)
    return () => clearTimeout(timer)
  }, [plan])
  return {plan, isDealing: plan !== landed}
}
