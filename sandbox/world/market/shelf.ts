/** Rows of one kind, each of one account. The newest come first. */
export class Shelf<Row extends {id: string}> {
  private rows: {owner: string; row: Row}[] = []

  add(owner: string, row: Row): Row {
    this.rows.unshift({owner, row})
    return row
  }

  of(owner: string): Row[] {
    return this.rows.filter(one => one.owner === owner).map(({row}) => row)
  }

  all(): Row[] {
    return this.rows.map(({row}) => row)
  }

  get(id: string) {
    return this.rows.find(({row}) => row.id === id)
  }

  remove(id: string) {
    this.rows = this.rows.filter(({row}) => row.id !== id)
  }
}
