import type {Preference} from '@/atproto/lexicon/actor'
import type {AppPassword} from '@/atproto/lexicon/server'

/** Where an account lives: the own data server, or the network's hosting service. */
export type Host = 'own' | 'network'

export type Account = {
  did: string
  handle: string
  password: string
  email: string
  host: Host
  emailConfirmed: boolean
  /** Asks for an e-mailed code at sign-in. */
  emailAuthFactor: boolean
  /** Further passwords, with fewer rights. */
  appPasswords: (AppPassword & {password: string})[]
  phone?: string
  /** Grows with every new password: sessions of an earlier count are over. */
  passwords?: number
  status?: 'takendown' | 'suspended' | 'deactivated'
  signupQueued?: boolean
  /** The network's chat service takes nothing from it any more. */
  chatDisabled?: boolean
  createdAt: string
  /** The preference list, as the apps wrote it. */
  preferences: Preference[]
}

export class Accounts {
  private readonly byDid = new Map<string, Account>()

  add(account: Account) {
    this.byDid.set(account.did, account)
    return account
  }

  remove(did: string) {
    this.byDid.delete(did)
  }

  all() {
    return [...this.byDid.values()]
  }

  get(did: string) {
    return this.byDid.get(did)
  }

  /** By DID, handle or e-mail address. */
  find(identifier: string): Account | undefined {
    const text = identifier.trim().toLowerCase()
    return (
      this.byDid.get(identifier) ??
      this.all().find(account => account.handle === text || account.email === text)
    )
  }
}
