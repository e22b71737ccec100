from synth import recipe
from orchestra import KAZOO  # wrong: cannot import name 'KAZOO'
