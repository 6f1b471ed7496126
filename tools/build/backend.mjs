/** What a tenant's host hands to the back-end, as SERVICE.md tells its administrator; of the pictures those that the app doesn't bring. */
const PATHS = '^/(api|oauth|gwapi|davinci|files|pay|app/share|engine/images/pc-[^/]+)/'
const SOCKETS = /^\/api\/v1\/ws\b/

/** With `BACKEND=https://…` the dev server hands on to a real back-end what the sample company would answer. */
export function backend(address = process.env.BACKEND) {
  if (!address) return null
  const { origin } = new URL(address)
  let proxy
  return {
    name: 'backend',
    apply: 'serve',
    config: () => ({
      server: {
        proxy: {
          [PATHS]: {
            target: origin,
            changeOrigin: true,
            rewriteWsOrigin: true,
            // Its cookies and redirects name its own host.
            cookieDomainRewrite: '',
            autoRewrite: true,
            protocolRewrite: 'http',
            configure(made) {
              proxy = made
              // Many back-ends refuse what another site's page sends.
              proxy.on('proxyReq', (request) => {
                if (request.getHeader('origin')) request.setHeader('origin', origin)
              })
            },
          },
        },
      },
    }),
    configureServer({ config }) {
      // The site's own server takes them, with those of the live reload.
      config.server.hmr?.server?.on('upgrade', (request, socket, head) => {
        if (SOCKETS.test(request.url)) proxy.ws(request, socket, head)
      })
    },
  }
}
