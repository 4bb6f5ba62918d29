/** The app at phone size, beside whom one can sign in as and the mails that were "sent". */
export const framePage = `<!doctype html>
<html lang="en">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>Mirvak</title>
<script>if (innerWidth < 700) location.replace('/app' + location.search)</script>
<style>
  :root { color-scheme: light dark; --ground: #e9ecf1; --card: #fff; --text: #14181f; --soft: #667080 }
  @media (prefers-color-scheme: dark) {
    :root { --ground: #0d1117; --card: #171d26; --text: #eef1f5; --soft: #8f9bab }
  }
  * { box-sizing: border-box }
  body {
    margin: 0; min-height: 100vh; padding: 20px; display: flex; gap: 40px; justify-content: center;
    align-items: center; background: var(--ground); color: var(--text);
    font: 15px/1.45 Inter, system-ui, sans-serif;
  }
  iframe {
    width: 412px; height: min(915px, 100vh - 40px); flex: none; border: 0; border-radius: 40px;
    background: var(--card); box-shadow: 0 0 0 10px #05070a, 0 30px 70px #0d152b55;
  }
  aside { width: 320px; max-height: calc(100vh - 40px); overflow: auto }
  h1 { font-size: 26px; letter-spacing: -.5px; margin: 0 0 18px }
  h2 { font-size: 13px; color: var(--soft); font-weight: 600; margin: 24px 0 8px }
  li, .card { background: var(--card); border-radius: 14px; padding: 10px 14px; margin: 6px 0 }
  ul { list-style: none; margin: 0; padding: 0 }
  small { color: var(--soft); display: block }
  code { font: 600 14px ui-monospace, monospace; user-select: all }
  @media (max-width: 820px) { aside { display: none } }
</style>
<iframe title="Mirvak" src="/app" allow="clipboard-read; clipboard-write; microphone; camera"></iframe>
<aside>
  <h1>Mirvak</h1>
  <div class="card">Sign in as <code id="handle"></code><br>with <code id="password"></code></div>
  <h2>Mails and messages</h2>
  <ul id="outbox"><li><small>Codes that the app asks for arrive here.</small></li></ul>
  <h2>More people</h2>
  <ul id="people"></ul>
</aside>
<script type="module">
  const item = (title, text) => {
    const li = document.createElement('li')
    const code = li.appendChild(document.createElement('code'))
    code.textContent = title
    li.appendChild(document.createElement('small')).textContent = text
    return li
  }
  const read = path => fetch('/_sandbox/' + path).then(answer => answer.json())
  const accounts = await read('accounts')
  const roles = await read('roles')
  document.getElementById('handle').textContent = accounts.amina.handle
  document.getElementById('password').textContent = accounts.amina.password
  document.getElementById('people').append(
    ...Object.entries(roles).map(([name, role]) => item(accounts[name].handle, role)),
  )
  let shown = 0
  setInterval(async () => {
    if (document.hidden) return
    const outbox = await read('outbox')
    if (outbox.length === shown) return
    shown = outbox.length
    const newest = outbox.slice(-6).reverse()
    document.getElementById('outbox').replaceChildren(
      ...newest.map(({code, about, to}) => item(code ?? about, about + ' · ' + to)),
    )
  }, 1500)
</script>
</html>
`
