import {resetAccountData} from '@/base/account-scope'
import {getMirvakApiClient} from '@/lib/api/mirvak/client'
import {logger} from '@/logger'
import type {SessionAccount} from '@/state/persisted'
import * as persisted from '@/state/persisted'
import {currentAccount} from './current-account'
import {addSessionDebugLog, wrapSessionReducerForLogging} from './debug-log'
import {type Action, getInitialState, reducer, type State, withoutTokens} from './reducer'

const reduce = wrapSessionReducerForLogging(reducer)

const shown = (account: SessionAccount) => JSON.stringify(withoutTokens(account))

/** Whether only the tokens of the account in use are new: its agent has them, and nothing that is shown tells of them. */
function isRenewal(before: State, {accounts, currentAgentState: current}: State) {
  const isSame = (account: SessionAccount, at: number) => {
    const known = before.accounts[at]
    return account === known || (account.did === current.did && shown(account) === shown(known))
  }
  return (
    before.currentAgentState === current &&
    before.accounts.length === accounts.length &&
    accounts.every(isSame)
  )
}

/** The signed-in accounts and the agent in use. Nothing else writes "session". */
export class SessionStore {
  private state: State
  private readonly listeners = new Set<() => void>()

  constructor() {
    this.state = getInitialState(persisted.get('session').accounts)
    addSessionDebugLog({type: 'reducer:init', state: this.state})
  }

  getState = () => this.state

  subscribe = (listener: () => void) => {
    this.listeners.add(listener)
    return () => {
      this.listeners.delete(listener)
    }
  }

  dispatch = (action: Action) => {
    const before = this.state
    const next = reduce(before, action)
    this.state = {...next, needsPersist: false}
    const {accounts, currentAgentState: current} = next
    const account = accounts.find(({did}) => did === current.did)
    if (next.needsPersist) {
      const data = {accounts, currentAccount: account}
      addSessionDebugLog({type: 'persisted:broadcast', data})
      void persisted.write('session', data)
    }
    if (before.currentAgentState.did !== current.did) {
      // Before anyone hears of the new account, nothing of the old one is left.
      const {did} = before.currentAgentState
      // Whoever signs out leaves nothing. An end of the session, or somebody else's turn, takes nothing away.
      const isBack = action.type === 'session-changed' || action.type === 'account-opened'
      const failed = resetAccountData({left: isBack ? did : undefined, entered: current.did})
      if (failed.length) logger.error('session: data of an account was not reset', {failed})
      // The first screens ask in its name, and note whose it is what they keep.
      if (current.did) getMirvakApiClient().setDid(current.did)
    }
    if (before.currentAgentState.agent !== current.agent) before.currentAgentState.agent.dispose()
    currentAccount.set(account)
    if (isRenewal(before, next)) return
    for (const listener of this.listeners) listener()
  }
}
