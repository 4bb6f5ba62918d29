import {inLanguageOf} from '../../http/backend'
import {type Battle, battlesOf} from '../../live/battles'
import {showsOf} from '../../live/shows'
import {seedOf} from '../../world/random'
import type {World} from '../../world/world'
import {dayAgo} from '../commerce/takings'
import {personOf} from '../commerce/views'
import {USD_A_DIAMOND} from '../wallet/diamonds'
import {purseOf} from '../wallet/purse'
import {reports} from './reports'

const MINUTE = 60_000
/** Of those who are there at the fullest moment, so many are there on the whole. */
const USUAL = 0.62

const usd = (diamonds: number) => Math.round(diamonds * USD_A_DIAMOND * 100) / 100

/** What somebody's lives have brought, and what waits in those of others. */
export function streaming(world: World) {
  const shows = showsOf(world)
  const nameOf = (did = '') => personOf(world, did).displayName

  const overOf = (did: string) =>
    [...shows.all.values()]
      .filter(({broadcasterDid, status}) => broadcasterDid === did && status === 'ended')
      .toSorted((a, b) => ((a.endedAt ?? '') < (b.endedAt ?? '') ? 1 : -1))
  const lastOf = (did: string) => overOf(did)[0]

  /** One's own side of a battle, and the other. */
  const sidesOf = (did: string, {challengerStreamId, opponentStreamId, scores}: Battle) => {
    const [mine, other] = [challengerStreamId, opponentStreamId]
      .map(id => shows.all.get(id))
      .sort((a, b) => Number(b?.broadcasterDid === did) - Number(a?.broadcasterDid === did))
    return {
      isMine: mine?.broadcasterDid === did,
      opponentName: nameOf(other?.broadcasterDid),
      yourScore: scores[mine?.id ?? ''] ?? 0,
      opponentScore: scores[other?.id ?? ''] ?? 0,
      viewers: mine ? shows.countOf(mine) : 0,
    }
  }
  const battleOf = (did: string, status: Battle['status']) => {
    const found = [...battlesOf(world).values()]
      .map(battle => ({battle, ...sidesOf(did, battle)}))
      .findLast(({battle, isMine}) => isMine && battle.status === status)
    if (!found) return null
    const {battle, isMine: _, ...sides} = found
    const startsAt = battle.startedAt ?? battle.askedAt
    const endsAt = new Date(Date.parse(startsAt) + battle.roundDuration * 1000).toISOString()
    return {...sides, startsAt, endsAt}
  }

  return reports(world, {
    '/cohost/invites': did => ({
      invites: shows
        .running()
        .flatMap(({id, title, broadcasterDid, startedAt, guests}) =>
          guests.get(did) === 'invited'
            ? {id, streamId: id, title, hostName: nameOf(broadcasterDid), createdAt: startedAt}
            : [],
        ),
    }),

    '/recap': did => {
      const show = lastOf(did)
      if (!show) return null
      const {startedAt = '', endedAt = '', lines, peak} = show
      const minutes = Math.round((Date.parse(endedAt) - Date.parse(startedAt)) / MINUTE)
      const followers = [...world.network.follows.to(did).values()].filter(
        ({value: {createdAt}}) => createdAt >= startedAt && createdAt <= endedAt,
      )
      return {
        peakViewers: peak,
        avgViewers: Math.round(peak * USUAL),
        duration: minutes < 60 ? `${minutes}m` : `${Math.floor(minutes / 60)}h ${minutes % 60}m`,
        chatMessages: lines.filter(({kind}) => kind === 'chat').length,
        giftsReceived: lines.filter(({kind}) => kind === 'gift').length,
        newFollowers: followers.length,
      }
    },

    '/replay/performance': did => {
      const over = overOf(did)
      if (!over.length) return null
      const looked = over.map(({id, peak}) => peak * (2 + (seedOf(id) % 3)))
      const views = looked.reduce((sum, count) => sum + count, 0)
      const live = over.reduce((sum, {peak}) => sum + peak, 0)
      return {
        totalReplayViews: views,
        replayCount: over.length,
        avgWatchTime: '7m',
        replayToLiveRatio: live ? Math.round((views / live) * 10) / 10 : 0,
      }
    },

    '/subscriptions/stats': did => {
      const {tiers, subscriptions} = purseOf(world)
      if (!tiers.has(did)) return null
      const its = subscriptions.all().filter(({creatorDid}) => creatorDid === did)
      const active = its.filter(({status}) => status === 'active')
      const monthly = active.reduce((sum, {tier}) => sum + Math.round(tier.priceUsd * 100), 0)
      return {
        totalSubscribers: active.length,
        newThisMonth: active.length,
        mrr: monthly / 100,
        currency: 'USD',
        churnRate: its.length ? Math.round((1 - active.length / its.length) * 100) : 0,
      }
    },

    '/battles/upcoming': did => battleOf(did, 'asked'),
    '/battles/live': did => battleOf(did, 'on'),
    '/battles/recent': (did, c) => {
      const last = battleOf(did, 'over')
      if (!last) return null
      const ahead = Math.sign(last.yourScore - last.opponentScore)
      const words = [
        ['Lost', 'Perdu', 'خسارة'],
        ['A draw', 'Égalité', 'تعادل'],
        ['Won', 'Gagné', 'فوز'],
      ] as const
      return {...last, result: inLanguageOf(c, words[ahead + 1])}
    },
  })
}

export function wallet(world: World) {
  const purse = purseOf(world)
  return reports(world, {
    '/balance': did => {
      const {coins, diamonds} = purse.walletOf(did)
      return {coins, diamonds, cashValue: usd(diamonds), currency: 'USD'}
    },
    '/gift-income': did => {
      const its = purse.income.filter(({to}) => to === did)
      if (!its.length) return null
      const sum = (some: typeof its) => some.reduce((all, {diamonds}) => all + diamonds, 0)
      const since = (day: string) => sum(its.filter(({at}) => at >= day))
      const givers = [...Map.groupBy(its, ({by}) => by)]
        .map(([by, some]) => ({label: personOf(world, by).displayName, value: sum(some)}))
        .toSorted((a, b) => b.value - a.value)
      return {
        totalDiamonds: sum(its),
        todayDiamonds: since(dayAgo(0)),
        weekDiamonds: since(dayAgo(6)),
        cashValue: usd(sum(its)),
        currency: 'USD',
        topGifters: givers,
      }
    },
  })
}
