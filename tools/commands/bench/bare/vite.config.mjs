// The app's own target; its plugins have nothing to do here.
export default { base: './', build: { target: ['chrome87', 'safari14'] } }
