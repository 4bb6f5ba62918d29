import type {Engine} from '../engine/engine'
import type {Hand} from './hand'

/** The id of the games edition, which has links of its own. */
export const GAMES = 'com.mirvak.games'

/** What happens to the app without a finger on its screen. */
export const buttons = (engine: Engine, hand: Hand, application: string) => ({
  async back(times = 1) {
    for (let more = times; more; more--) {
      engine.emit('hardwareBackPress')
      await hand.rest()
    }
  },
  /** Opens a link of the app's. */
  async follow(path: string) {
    engine.faults.during = `follow ${path}`
    const scheme = application === GAMES ? 'mirvak-games' : 'mirvak'
    engine.emit('url', {url: `${scheme}://${path}`})
    await hand.rest(500, 5000)
  },
  /** Another app is in front, or this one again. */
  async turnTo(app_state: 'active' | 'background') {
    engine.emit('appStateDidChange', {app_state})
    await hand.rest()
  },
  /** Sets the clock forward. */
  passTime(ms: number) {
    engine.realm.run(`{const {now} = Date; Date.now = () => now() + ${ms}}`, 'clock')
  },
})
