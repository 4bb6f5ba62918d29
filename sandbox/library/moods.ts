import {perWorld} from '../world/per-world'

/** What a test can change about the library. */
export class LibraryMoods {
  /** Every sound breaks off after ten seconds. */
  breaksOff = false
  /** Links to bought files are of one round, and run out together. */
  round = 1

  /** Whoever asks for their purchases again gets new ones. */
  linksRunOut() {
    this.round++
  }
}

export const moodsOf = perWorld(() => new LibraryMoods())
